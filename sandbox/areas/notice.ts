import { notices } from '../records/notices'
import { type Ask, listed, paged, refuse, serve, told, type Who } from '../serve'
import { type Table } from '../tables'

export const addressee: Who = (user, { userId }) => user.userId === userId
export const newest = () => (a: { createDate: string }, b: { createDate: string }) =>
  b.createDate.localeCompare(a.createDate)

/** The user's own only; to look at one is to read it. */
export function read<T extends { userId: string }>(table: Table<T>, id: unknown, { user }: Ask, mark: Partial<T>) {
  const row = table.find(id)
  return row && addressee(user, row) ? Object.assign(row, mark) : refuse('消息不存在')
}

// Lists leave out the text.
const list = {
  seen: addressee,
  order: newest,
  show: ({ noticeContent: _, ...notice }: (typeof notices.rows)[0]) => notice,
}
const readNotice = (ask: Ask) => read(notices, ask.body.noticeId, ask, { isYesRead: '1' })
serve('/notice', {
  'POST selectNoticePersonalByTop': (ask) => (listed(notices, list)(ask) as object[]).slice(0, 5),
  'POST selectNoticeByPersonal': paged(notices, list),
  'POST selectByMany': paged(notices, list),
  'POST getNoticeInfoById': readNotice,
  'POST noticeInfo': readNotice,
  'GET oneClickRead': ({ user }) => {
    for (const notice of notices.rows) if (addressee(user, notice)) notice.isYesRead = '1'
    return told('操作成功')
  },
})
