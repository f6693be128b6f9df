import { config } from '@/config'

import { newId, now } from '../make'
import { markets } from '../records/markets'
import { merchants } from '../records/merchants'
import {
  merchantPoints,
  pointsConfig,
  type PointsRecord,
  pointsRole,
  sharesHouse,
  staffPoints,
  staffUnder,
} from '../records/points'
import { type User, users } from '../records/users'
import { type Ask, inScope, page, refuse, serve, told } from '../serve'

const isWithin = (time: string, { startTime, endTime }: { startTime?: string; endTime?: string }) =>
  (!startTime || time >= startTime) && (!endTime || time <= endTime)
/** All that a person got in a period. */
const scoreOf = (userId: string, period: object) =>
  staffPoints.rows
    .filter(({ assessId, createTime }) => assessId === userId && isWithin(createTime, period))
    .reduce((sum, { plusMinusPoints }) => sum + Math.round(plusMinusPoints * 100), 0) / 100

const seesMerchant = (user: User, record: PointsRecord) =>
  pointsRole(user) === 2
    ? record.createById === user.userId
    : pointsRole(user) === 1 &&
      inScope(user, { marketId: record.marketId }) &&
      staffUnder(user, record.marketId).some(({ userId }) => userId === record.createById)
const seesStaff = (user: User, { marketId, assessId }: PointsRecord) =>
  inScope(user, { marketId }) && sharesHouse(user, users.find(assessId))

const merchantRecord = ({ user, body }: Ask) => {
  const record = merchantPoints.find(body.id)
  return record && seesMerchant(user, record) ? record : refuse('记录不存在')
}
const staffRecord = ({ user, body }: Ask) => {
  const record = staffPoints.find(body.id)
  return record && seesStaff(user, record) ? record : refuse('记录不存在')
}
const ofStaff = ({ createTime, assessId, merchantName: _, ...record }: PointsRecord) => ({
  ...record,
  assessTime: createTime,
  assessBy: users.find(assessId)?.realName ?? '',
})

function listed(rows: PointsRecord[], { body }: Ask, person: 'createById' | 'assessId') {
  const { marketId, merchantId, userId } = body
  const chosen = rows
    .filter(
      (row) =>
        (!marketId || row.marketId === marketId) &&
        (!merchantId || person === 'assessId' || row.merchantId === merchantId) &&
        (!userId || row[person] === userId) &&
        isWithin(row.createTime, body),
    )
    .sort((a, b) => b.createTime.localeCompare(a.createTime))
  return chosen.length ? page(chosen, body) : null
}

/** The item as the market has it: what a phone says about it does not count. */
function itemOf(kind: 'merchant' | 'staff', { body }: Ask) {
  const all = pointsConfig(kind, body.marketId).flatMap(({ subConfigArr }) => subConfigArr ?? [])
  return all.find(({ subclassId }) => subclassId === body.subclassId) ?? refuse('评级项目不存在')
}
function record({ user, body }: Ask, fields: Partial<PointsRecord>) {
  const market = markets.find(body.marketId) ?? refuse('市场不存在')
  return {
    id: newId(),
    marketId: market.marketId,
    marketName: market.marketName,
    imgUrl: body.imgUrl,
    remarks: body.remarks && String(body.remarks).slice(0, 50),
    createTime: now(),
    createById: user.userId,
    createBy: user.realName,
    ...fields,
  } as PointsRecord
}

serve('/business', {
  'POST getBusManagePeopleByMany': ({ user }) => pointsRole(user),
  'POST getBusManagePeopleByUserId': ({ user, body }) => ({
    nameInfo: { headUrl: user.headUrl, realName: user.realName, username: user.username },
    subNum: scoreOf(user.userId, body),
  }),
  'POST getBusManageBySubUser': ({ user, body }) => {
    if (!inScope(user, { marketId: body.marketId })) refuse('您没有权限进行此操作')
    const boss = body.userId
      ? user
      : users.rows.find(({ role, marketId }) => role === 'market' && marketId === body.marketId)
    return (boss ? staffUnder(boss, body.marketId) : []).map(({ userId, realName, username }) => ({
      userId,
      createBy: realName || username,
      name: realName || username,
    }))
  },

  'POST getBusManagementConfigByMany': ({ body }) => pointsConfig('merchant', body.marketId),
  'POST upBusManaSubConfig': (ask) => {
    if (pointsRole(ask.user) !== 2) refuse('您没有权限进行此操作')
    const merchant = merchants.find(ask.body.merchantId)
    if (!merchant || merchant.marketId !== ask.body.marketId || !inScope(ask.user, merchant)) refuse('车商不存在')
    const { merchantId, merchantName } = merchant!
    const { categoryName, subclassName, plusMinusPoints } = itemOf('merchant', ask)
    const points = plusMinusPoints ?? 0
    merchantPoints.add(record(ask, { merchantId, merchantName, categoryName, subclassName, plusMinusPoints: points }))
    return told('记录成功')
  },
  'POST getBusManageResByMany': (ask) =>
    listed(
      merchantPoints.rows.filter((row) => seesMerchant(ask.user, row)),
      ask,
      'createById',
    ),
  'POST getBusManageById': merchantRecord,
  'POST getUnBusManageById': (ask) => {
    if (pointsRole(ask.user) !== 2) refuse('您没有权限进行此操作')
    merchantPoints.remove(merchantRecord(ask))
    return told('删除成功')
  },

  'POST getBuOfficeConfigByMany': ({ body }) => pointsConfig('staff', body.marketId),
  'POST upBusOffice': (ask) => {
    const { assessBy, plusMinusPoints } = ask.body
    const points = Number(plusMinusPoints)
    if (!staffUnder(ask.user, ask.body.marketId).some(({ userId }) => userId === assessBy)) refuse('您不能评价该员工')
    if (!points) refuse('请输入合理分数')
    const { categoryName, subclassName } = itemOf('staff', ask)
    staffPoints.add(record(ask, { assessId: assessBy, categoryName, subclassName, plusMinusPoints: points }))
    return told('记录成功')
  },
  'POST getBusOfficeByMany': (ask) => {
    const answer = listed(
      staffPoints.rows.filter((row) => seesStaff(ask.user, row)),
      ask,
      'assessId',
    )
    return answer && { ...answer, list: answer.list.map(ofStaff) }
  },
  'POST getBusOfficeById': (ask) => {
    const found = staffRecord(ask)
    return { ...ofStaff(found), accumScore: scoreOf(found.assessId, ask.body) }
  },
  // Only who gave them takes them back, or somebody above him.
  'POST getUnBusOfficeById': (ask) => {
    const found = staffRecord(ask)
    const giver = users.find(found.createById)
    const isAbove = !giver || config.powerPriority[ask.user.role] > config.powerPriority[giver.role]
    if (found.createById !== ask.user.userId && !isAbove) refuse('您没有权限进行此操作')
    staffPoints.remove(found)
    return told('删除成功')
  },
})
