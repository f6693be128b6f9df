import type { PageAsk, Paged, Reply } from '@/server/request'

/** A record that has no call of its own: its row of a list, read anew. None when it is gone. */
export async function rowOf<Query extends object, Row extends { id: string }>(
  list: (query: Query & PageAsk) => Promise<Reply<Paged<Row> | null> | undefined>,
  query: Partial<Query>,
  id: string,
): Promise<Reply<Row | null> | undefined> {
  for (let pageNum = 1, seen = 0; ; pageNum++) {
    const reply = await list({ ...query, pageNum, pageSize: 50 } as Query & PageAsk)
    if (reply?.code !== 200) return reply && { ...reply, result: null }
    const { list: rows = [], total = 0, hasNextPage = false } = reply.result ?? {}
    const row = rows.find((one) => one.id === id)
    seen += rows.length
    if (row || !rows.length || !(hasNextPage || seen < total)) return { ...reply, result: row ?? null }
  }
}
