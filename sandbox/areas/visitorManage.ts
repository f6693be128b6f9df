import { newId, now } from '../make'
import { keeps, visitors } from '../records/olderCustomers'
import { found, inScope, paged, refuse, serve, told } from '../serve'

const FIELDS =
  'visitorName visitorSex visitorTel visitorPlateNumber visitorDate marketName marketId merchantName merchantId remark'

serve('/visitorManage', {
  'POST selectByQuery': paged(visitors, { seen: keeps }),
  'POST modifyVisitorManage': (ask) => {
    const fields = Object.fromEntries(FIELDS.split(' ').map((name) => [name, ask.body[name] ?? '']))
    if (!inScope(ask.user, fields)) refuse('您没有权限进行此操作')
    const known = ask.body.id && found(visitors, ask)
    if (known && !keeps(ask.user, known)) refuse('记录不存在')
    if (known) Object.assign(known, fields)
    else
      visitors.add({
        ...fields,
        id: newId(),
        createDate: now(),
        createById: ask.user.userId,
      } as (typeof visitors.rows)[number])
    return told('操作成功')
  },
})
