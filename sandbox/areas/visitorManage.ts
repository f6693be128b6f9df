import { newId, now } from '../make'
import { visitors } from '../records/olderCustomers'
import { found, inScope, paged, refuse, serve, told } from '../serve'

const FIELDS =
  'visitorName visitorSex visitorTel visitorPlateNumber visitorDate marketName marketId merchantName merchantId remark'

serve('/visitorManage', {
  'POST selectByQuery': paged(visitors),
  'POST modifyVisitorManage': (ask) => {
    const fields = Object.fromEntries(FIELDS.split(' ').map((name) => [name, ask.body[name] ?? '']))
    if (!inScope(ask.user, fields)) refuse('您没有权限进行此操作')
    if (ask.body.id) Object.assign(found(visitors, ask), fields)
    else visitors.add({ ...fields, id: newId(), createDate: now() } as (typeof visitors.rows)[number])
    return told('操作成功')
  },
})
