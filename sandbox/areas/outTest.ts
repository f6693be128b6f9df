import { newId, now, today } from '../make'
import { BANNED_VIN, type OutsideInspection, outsideInspections } from '../records/inspections'
import {
  agencySide,
  type Ask,
  found,
  holds,
  marketSide,
  merchantSide,
  type Narrow,
  narrowed,
  one,
  paged,
  refuse,
  serve,
  told,
} from '../serve'

const filters: Narrow<OutsideInspection> = {
  ending: ['vin'],
  containing: ['subCompanyName', 'currentPlateNumber'],
  span: { createDate: ['startTime', 'endTime'] },
}
const order = () => (a: OutsideInspection, b: OutsideInspection) => b.createDate.localeCompare(a.createDate)
const isListed = ({ inspectionStatus, revokeReason }: OutsideInspection) => inspectionStatus === '2' && !revokeReason

serve('/invoice', {
  'POST addInspection': ({ user, body }) => {
    const { vin, currentPlateNumber, inspectionStatus, inspectionReason, inspectionUrl } = body
    if (!user.marketId) refuse('请使用市场账号')
    if (!holds('testingAdmine')(user)) refuse('您没有权限进行此操作')
    if (vin === BANNED_VIN) refuse('该车辆禁止外检')
    if (inspectionStatus === '2' && !inspectionReason?.trim()) refuse('请输入驳回原因')
    outsideInspections.add({
      id: newId(),
      marketId: user.marketId,
      ...(merchantSide(user) && { merchantId: user.merchantId }),
      ...(agencySide(user) && { agencyId: user.agencyId }),
      vin,
      currentPlateNumber,
      inspectionStatus,
      inspectionReason,
      inspectionUrl,
      subCompanyName: user.merchantName ?? user.agencyName ?? user.realName,
      createDate: now(),
    })
    return told('外检成功')
  },
  'POST eidtInspection': (ask) => {
    const entry = found(outsideInspections, ask)
    const isOwn = entry.merchantId === ask.user.merchantId && entry.agencyId === ask.user.agencyId
    if (!holds('testingAdmine')(ask.user) || !(marketSide(ask.user) || isOwn)) refuse('您没有权限进行此操作')
    const { id: _, ...fields } = ask.body
    Object.assign(entry, fields)
    return told('修改成功')
  },
  'POST inspectionList': paged(outsideInspections, { ...filters, order }),
  'POST blacklist': paged(outsideInspections, { ...filters, order, also: isListed }),
  'POST inspectionMonthDayNumber': (ask: Ask) => {
    const month = narrowed(outsideInspections, filters, ask).filter(
      ({ createDate }) => createDate.slice(0, 7) === today().slice(0, 7),
    )
    const count = (status: string) => month.filter(({ inspectionStatus }) => inspectionStatus === status).length
    const n4 = month.filter(({ createDate }) => createDate.startsWith(today())).length
    return { n1: month.length, n2: count('2'), n3: count('1'), n4 }
  },
  'POST inspectionBlack': (ask) => {
    const entry = found(outsideInspections, ask, 'inspectionId')
    if (!marketSide(ask.user)) refuse('您没有权限进行此操作')
    if (!ask.body.revokeReason?.trim()) refuse('请输入撤销原因')
    entry.revokeReason = ask.body.revokeReason
    return told('撤销成功')
  },
  'GET inspectionDetails/:id': one(outsideInspections),
})
