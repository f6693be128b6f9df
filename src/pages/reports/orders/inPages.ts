import type { PageAsk, Paged, Reply } from '@/server/request'

/** These lists give so many rows at a time, whatever is asked for: the pages on show are read one after another. */
export function inPages<Q extends PageAsk, Row>(
  ask: (query: Q) => Promise<Reply<Paged<Row> | null> | undefined>,
  pageSize = 15,
) {
  return async (query: Q) => {
    const rows: Row[] = []
    for (let pageNum = query.pageNum; ; pageNum++) {
      const reply = await ask({ ...query, pageNum, pageSize })
      if (reply?.code !== 200) return reply
      const { list = [], total = 0 } = reply.result ?? {}
      rows.push(...list)
      const isLast = pageNum * pageSize >= Math.min(query.pageNum * query.pageSize, total)
      if (isLast) return { ...reply, result: reply.result && { ...reply.result, list: rows } }
    }
  }
}
