function parsed(text: string | null | undefined): unknown {
  try {
    return JSON.parse(text || 'null')
  } catch {
    return null
  }
}

/** What a source sends as text; empty when it cannot be read. */
export function recordIn(text: string | null | undefined): Record<string, unknown> {
  const value = parsed(text)
  return value && typeof value === 'object' && !Array.isArray(value) ? (value as Record<string, unknown>) : {}
}
export function listIn<T extends object>(text: string | null | undefined): T[] {
  const value = parsed(text)
  return Array.isArray(value) ? value.filter((item): item is T => !!item && typeof item === 'object') : []
}
