import { newId, now } from '../make'
import { serve, told } from '../serve'
import { table } from '../tables'

interface StoredOpinion {
  id: string
  createDate: string
  userId: string
  contactWay: string
  phone: string
  screenshot: string
  problemDescription: string
}
export const opinions = table<StoredOpinion>('id', () => [])
serve('/marketMemberUser', {
  'POST insertOpinionBoxApp': ({ user, body }) => {
    opinions.add({ id: newId(), createDate: now(), userId: user.userId, ...body })
    return told('提交成功，感谢您的反馈')
  },
})
