import type { Cabinet, KeyOrder } from '@/api/keyCabinet'

import { daysAgo, hexId } from '../make'
import { table } from '../tables'
import { serviceOf } from './markets'
import { type InspectionOrder, inspectionOrders } from './orders'
import { users } from './users'

/** Doors of a cabinet. */
interface OwnCabinet extends Cabinet {
  marketId: string
  doors: number
}
export const cabinets = table<OwnCabinet>('id', () =>
  [
    ['671', '东区服务台', 40],
    ['671', '检测车间门口', 1],
    // Full: a key waits in it for its merchant.
    ['671', '西区展厅', 1],
    ['fb9', '一楼大厅', 30],
  ].map(([marketId, keyCabinetAddress, doors], index) => ({
    id: hexId('cabinet', index),
    marketId: String(marketId),
    keyCabinetAddress: String(keyCabinetAddress),
    keyCabinetDeviceNumber: `KG${1001 + index}`,
    doors: Number(doors),
  })),
)

type KeyRecord = Pick<
  KeyOrder,
  | 'id'
  | 'keyCabinetOrderStatus'
  | 'urgentYes'
  | 'retailPrice'
  | 'contactNumber'
  | 'registTime'
  | 'stopPositionNumber'
  | 'keyCabinetAddressId'
  | 'keyCabinetSn'
> & {
  /** "A" assigned, "B" returned. */
  dispatch: string | null
  inspector: string | null
  inspectorId: string | null
  openedAt: number
  log: NonNullable<KeyOrder['keyCabinetLogArr']>
}
const keys = table<KeyRecord>('id', () => [])

const hasKeys = ({ marketId }: InspectionOrder) =>
  serviceOf(marketId).keyCabinetSystem === '1' && cabinets.rows.some((one) => one.marketId === marketId)

/** Of the inspections that wait, the last one is given to an inspector, and the one before was given back. */
function dispatchOf(order: InspectionOrder, all: InspectionOrder[]) {
  const waiting = all.filter(({ orderResultTesting }) => orderResultTesting === '1')
  const place = serviceOf(order.marketId).isDispatchOrder === '1' ? waiting.length - waiting.indexOf(order) : 0
  const inspector = place === 1 ? users.rows.find(({ username }) => username === 'inspector2') : undefined
  return {
    dispatch: inspector && order.marketId === inspector.marketId ? 'A' : place === 2 ? 'B' : null,
    inspector: inspector?.realName ?? null,
    inspectorId: inspector?.userId ?? null,
  }
}

/** The key that goes with an inspection: born with it, with what has happened to the first ones. */
export function keyOf(order: InspectionOrder) {
  const known = keys.find(order.id)
  if (known) return known
  const all = inspectionOrders.rows.filter(({ marketId }) => marketId === order.marketId)
  const index = all.indexOf(order)
  const ended = !/[0179]/.test(order.orderResultTesting)
  // The inspector has put the first one back, and its merchant has not come for it.
  const waits = order === all.find(({ orderResultTesting }) => orderResultTesting === '2')
  const inProgress = order.orderResultTesting === '0' ? '2' : index < 40 && index % 2 ? '1' : '0'
  const status = waits ? '3' : ended ? '4' : inProgress
  const own = cabinets.rows.filter(({ marketId }) => marketId === order.marketId)
  const cabinet = (waits ? own.at(-1) : own[0])!
  const inside = status === '1' || waits
  const door = waits ? '1' : String(index + 1)
  const step = { operateName: '车商存入钥匙', createTime: daysAgo(1, 9, 30), operateType: '0', createBy: '王建国' }
  return keys.add({
    id: order.id,
    keyCabinetOrderStatus: status,
    urgentYes: index % 7 === 0 ? '1' : '0',
    retailPrice: order.onlinePriceCents,
    contactNumber: order.respoPhone,
    registTime: order.licensedAt,
    stopPositionNumber: inside ? `A${index + 1}` : null,
    keyCabinetAddressId: inside ? cabinet.id : null,
    keyCabinetSn: inside ? door : null,
    ...dispatchOf(order, all),
    openedAt: 0,
    log: inside ? [{ ...step, stopPositionNumber: `A${index + 1}`, keyCabinetSn: door }] : [],
  })
}

/** A door shuts by itself. */
const OPEN = 5000
export const isOpen = ({ openedAt }: KeyRecord) => Date.now() - openedAt < OPEN

export function keyOrder(order: InspectionOrder): KeyOrder {
  const { dispatch, inspector, inspectorId: _, openedAt: __, log, ...key } = keyOf(order)
  const cabinet = cabinets.find(key.keyCabinetAddressId)
  const waits = serviceOf(order.marketId).isDispatchOrder === '1' ? '9' : '1'
  return {
    ...order,
    ...key,
    orderResultTesting: order.orderResultTesting === '1' ? (dispatch ?? waits) : order.orderResultTesting,
    keyCabinetAddress: cabinet?.keyCabinetAddress ?? null,
    keyCabinetDeviceNumber: cabinet?.keyCabinetDeviceNumber ?? null,
    keyCabinetStatus: isOpen(keyOf(order)) ? '1' : '0',
    dispatchOrderUserId: inspector,
    keyCabinetLogArr: log,
  }
}
export const keyOrders = {
  get rows() {
    return inspectionOrders.rows.filter(hasKeys).map(keyOrder)
  },
}
/** The doors of a cabinet that hold a key. */
export const heldDoors = (cabinetId: string) =>
  inspectionOrders.rows
    .filter(hasKeys)
    .map(keyOf)
    .filter((key) => key.keyCabinetAddressId === cabinetId && /[13]/.test(key.keyCabinetOrderStatus))
    .map(({ keyCabinetSn }) => keyCabinetSn)
/** Inspections that wait for an inspector. */
export const waitingFor = (inspectorId: string) =>
  keys.rows.filter(
    (key) => key.inspectorId === inspectorId && inspectionOrders.find(key.id)?.orderResultTesting === '1',
  ).length
