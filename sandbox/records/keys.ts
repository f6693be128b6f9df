import type { Cabinet, KeyOrder } from '@/api/keyCabinet'

import { daysAgo, hexId } from '../make'
import { table } from '../tables'
import { serviceOf } from './markets'
import { type InspectionOrder, inspectionOrders } from './orders'

/** Doors of a cabinet. */
interface OwnCabinet extends Cabinet {
  marketId: string
  doors: number
}
export const cabinets = table<OwnCabinet>('id', () =>
  [
    ['671', '东区服务台', 40],
    ['671', '检测车间门口', 1],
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

/** The key that goes with an inspection: born with it, with what has happened to the first ones. */
export function keyOf(order: InspectionOrder) {
  const known = keys.find(order.id)
  if (known) return known
  const all = inspectionOrders.rows.filter(({ marketId }) => marketId === order.marketId)
  const index = all.indexOf(order)
  const ended = !/[0179]/.test(order.orderResultTesting)
  const status = ended ? '4' : order.orderResultTesting === '0' ? '2' : index < 40 && index % 2 ? '1' : '0'
  const cabinet = cabinets.rows.find(({ marketId }) => marketId === order.marketId)!
  const inside = status === '1'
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
    keyCabinetSn: inside ? String(index + 1) : null,
    ...{ dispatch: null, inspector: null, inspectorId: null, openedAt: 0 },
    log: inside ? [{ ...step, stopPositionNumber: `A${index + 1}`, keyCabinetSn: String(index + 1) }] : [],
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
  keys.rows
    .filter((key) => key.keyCabinetAddressId === cabinetId && /[13]/.test(key.keyCabinetOrderStatus))
    .map(({ keyCabinetSn }) => keyCabinetSn)
/** Inspections that wait for an inspector. */
export const waitingFor = (inspectorId: string) =>
  keys.rows.filter(
    (key) => key.inspectorId === inspectorId && inspectionOrders.find(key.id)?.orderResultTesting === '1',
  ).length
