import type { PageAsk, Paged, Reply } from '@/server/request'

const ROWS = 15
/** These lists give so many rows at a time, whatever is asked for: the pages on show are read one after another. */
export function inPages<Q extends PageAsk, Row>(ask: (query: Q) => Promise<Reply<Paged<Row> | null> | undefined>) {
  return async (query: Q) => {
    const rows: Row[] = []
    for (let pageNum = query.pageNum; ; pageNum++) {
      const reply = await ask({ ...query, pageNum, pageSize: ROWS })
      if (reply?.code !== 200) return reply
      rows.push(...(reply.result?.list ?? []))
      const isLast = !reply.result?.hasNextPage || pageNum * ROWS >= query.pageNum * query.pageSize
      if (isLast) return { ...reply, result: reply.result && { ...reply.result, list: rows } }
    }
  }
}
