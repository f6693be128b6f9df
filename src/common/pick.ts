/** Tells one record from another; not all have an `id`. */
export const identityOf = (record: unknown) => (record as { id?: unknown } | undefined)?.id ?? JSON.stringify(record)

/** A record with what has changed in it. What comes empty keeps its old value. */
export const merged = <R extends object>(old: R, changed: Partial<R>): R => ({
  ...old,
  ...Object.fromEntries(Object.entries(changed).filter(([name, value]) => name in old && value)),
})

type Split<Names extends string, Found = never> = Names extends `${infer Name} ${infer Others}`
  ? Split<Others, Found | Name>
  : Found | Names
type Unknown<R, Names extends string> = Exclude<Split<Names>, keyof R>
/** The names, unless the type lacks one: then that one, for the compiler to complain of. */
type Known<R, Names extends string> = [Unknown<R, Names>] extends [never]
  ? Names
  : string extends Names
    ? never
    : Unknown<R, Names>

/** The fields that the record has, of those named in a few lines of text. Each must be one of its type. */
export const pick = <R extends object, Names extends string>(record: R, ...names: Known<R, Names>[]) => {
  const wanted = names.join(' ').split(' ')
  const fields = Object.entries(record).filter(([name]) => wanted.includes(name))
  return Object.fromEntries(fields) as Pick<R, Split<Names> & keyof R>
}
