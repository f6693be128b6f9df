import { ask, toast } from '@/frame'
import type { Reply } from '@/server/request'

/**
 * Question and call of a form whose record nobody can read afterwards, so that no trace tells whether it has arrived:
 * after a lost answer the next try says so first.
 */
export function untraced<T, R>(send: (record: T) => Promise<Reply<R> | undefined>) {
  let isUnsure = false
  return {
    question: async () =>
      !isUnsure || ask({ title: '再次提交', text: '上次提交没有收到回答，可能已经成功，是否再次提交？' }),
    async send(record: T) {
      const reply = await send(record)
      isUnsure = !reply
      // The public interface would call it a failure.
      if (!reply) toast('没有收到回答，提交可能已经成功')
      return reply
    },
  }
}
