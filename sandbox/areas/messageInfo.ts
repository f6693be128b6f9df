import { messages } from '../records/notices'
import { paged, serve } from '../serve'
import { addressee, newest, read } from './notice'

serve('/messageInfo', {
  'POST selectByMany': paged(messages, { seen: addressee, order: newest }),
  'POST readMsg': (ask) => read(messages, ask.body.id, ask, { isRead: 1 }),
})
