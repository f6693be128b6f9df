import { upDraftsBox } from '@/api/invoice'
import { emitEvent } from '@/frame'
import { storage } from '@/phone/storage'

/** Drafts that the server has not got yet, by their ids. They go with the session. */
const KEY = 'invoiceDrafts'
const kept = () => storage.get<Record<string, object>>(KEY) ?? {}

export function forgetDraft(id: string) {
  const { [id]: _, ...others } = kept()
  if (Object.keys(others).length) storage.set(KEY, others)
  else storage.remove(KEY)
}

/** Sends a draft. Without an answer it stays on the phone, whatever becomes of the form. */
export async function sendDraft(id: string, body: object) {
  storage.set(KEY, { ...kept(), [id]: body })
  const reply = await upDraftsBox(body)
  if (!reply) return
  forgetDraft(id)
  if (reply.code === 200) emitEvent('refreshDrafts')
  return reply
}

/** What did not get through before goes out at the next occasion. */
export async function sendKeptDrafts() {
  for (const [id, body] of Object.entries(kept())) if (!(await sendDraft(id, body))) return
}
