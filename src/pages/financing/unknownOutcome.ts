import { toast } from '@/frame'

/** Without an answer nobody knows what was done: the page reads anew what it shows, before another try. */
export async function orRead<R>(call: Promise<R | undefined>, read: () => unknown) {
  const reply = await call
  if (!reply) {
    await read()
    toast('没有收到回答，已重新读取，请核对后再操作')
  }
  return reply
}
