import {
  type Car,
  carFrozenStatus,
  carThawStatus,
  ckChuChang,
  isUpperShelfByPrice,
  toInApply,
  toInEeject,
  toInExamine,
  toOutApply,
  toOutEeject,
  toOutExamine,
  upDateCarState,
} from '@/api/car'
import { askWay } from '@/composables/asks'
import type { Action } from '@/composables/useActions'
import { useOnce } from '@/composables/useOnce'
import { carDetail } from '@/config/carDetail'
import { ask, askText, goWindow, layer, loading, useStillOpen } from '@/frame'
import { btnQx, ROLES, somePower } from '@/session/power'
import { priceTag } from '@/shared/car/detail/carServices'
import { seen } from '@/shared/car/detail/stockWorkflow'
import Clipboard from '~icons/ph/clipboard-text-duotone'
import Barcode from '~icons/ph/contactless-payment-duotone'
import Pencil from '~icons/ph/pencil-simple-line-duotone'
import Question from '~icons/ph/question-duotone'
import CheckCircle from '~icons/ph/seal-check-duotone'
import Door from '~icons/ph/sign-out-duotone'
import Snowflake from '~icons/ph/snowflake'
import Storefront from '~icons/ph/storefront-duotone'
import Sun from '~icons/ph/sun'
import Tag from '~icons/ph/tag-duotone'
import Warehouse from '~icons/ph/warehouse-duotone'

import { orderInspection } from './inspectionOrders'

const ownerSide = () => somePower('admine', 'merchan', 'merchanstaff')
const managers = () => somePower('admine', ROLES.market)

const sure = (text: string) => () => ({ title: '提示', text })
const waits = (car: Car) =>
  (car.state === '3' && car.examineState === '0') || (car.state === '4' && car.examineState === '3')
const enters = (car: Car) => car.state === '3'

const edit = ({ id }: Car) => goWindow('/pages/carAdmin/addCarHouse/addCarFirst/addCarFirst', { id })
const bind = ({ id, currentPlateNumber, marketType, marketId }: Car) =>
  goWindow('/pages/carAdmin/bindIc/bindIc', { id, carCode: currentPlateNumber, plant: marketType, marketId })

function chooseInspection({ id: carId, marketId, selectTestCompany }: Car) {
  const companies = (selectTestCompany ?? '').split(',').filter(Boolean)
  if (companies.length > 1)
    return goWindow('/pages/carAdmin/carTesting/carTesting', { selectTestCompany, marketId, carId })
  const [state] = companies
  return state ? goWindow('/pages/carAdmin/carTestingDetail/carTestingDetail', { state, marketId, carId }) : true
}

/** The right to set the state directly, and the right to set this one. */
const maySet = (right: string) => () =>
  btnQx('carAdmin:carInfo:stateCompile') && btnQx(`carAdmin:stateCompile:${right}`)

/** The older way of a car through the stock: fewer rules on the page, plain questions. */
export function olderWorkflow(reload: () => unknown): Action<Car>[] {
  let reason = ''
  const once = useOnce()
  const isStillOpen = useStillOpen()
  return [
    {
      text: '申请入库',
      main: true,
      who: ownerSide,
      when: (car) => enters(car) && !['0', '9', 'D'].includes(car.examineState ?? ''),
      question: sure('您确认申请入库'),
      run: (car) => toInApply({ carId: car.id }),
      ...seen('state', 'examineState'),
      done: '申请入库成功',
    },
    {
      text: '审核驳回',
      who: managers,
      when: waits,
      question: () => (send) =>
        askText({
          title: '驳回原因',
          text: '限20字',
          hint: '请输入驳回原因',
          limit: 20,
          yes: '确认',
          act: async (text) => ((await ask(sure('您确认审核驳回')())) ? send(text) : false),
        }),
      run: (car, rejectContent) => (enters(car) ? toInEeject : toOutEeject)({ carId: car.id, rejectContent }),
      ...seen('state', 'examineState'),
      done: '审核驳回成功',
    },
    {
      text: '审核通过',
      main: true,
      who: managers,
      when: waits,
      async question(car) {
        if (enters(car)) return sure('您确认审核通过')()
        if (!(await ask(sure('您确认审核通过')()))) return false
        const inside = await ckChuChang(car.vin)
        // Without an answer nobody knows where the car is.
        if (!inside) return false
        if (inside.code !== 200) return undefined
        return {
          title: '未出厂提示',
          text: '系统检测到此车辆未出厂,如果确认通过则按照临时车停车收费。\n是否确认通过',
          yes: '确认通过',
        }
      },
      run: (car) => (enters(car) ? toInExamine(car.id) : toOutExamine(car.id)),
      ...seen('state', 'examineState'),
      done: '审核通过成功',
    },
    {
      text: '申请出库',
      who: ownerSide,
      when: (car) => ['0', '1'].includes(car.state),
      async question(car) {
        const { default: ChuKuPopup } = await import('@/shared/car/detail/ChuKuPopup.vue')
        const exit = await layer<{ ckyy: string }>(ChuKuPopup, { params: car })
        if (!exit) return false
        reason = exit.ckyy
        return sure('您确认申请出库')()
      },
      run: (car) => toOutApply({ carId: car.id, rejectContent: reason }),
      ...seen('state', 'examineState'),
      done: '申请出库成功',
    },

    {
      text: '驳回原因',
      icon: Question,
      place: 'menu',
      when: (car) => ['2', '5'].includes(car.examineState ?? '') && !!car.rejectContent,
      run: (car) => ask({ title: '驳回原因', text: car.rejectContent!, yes: '确认', no: null }),
    },
    {
      text: '出库原因',
      icon: Question,
      place: 'menu',
      when: (car) => ['4', '2'].includes(car.state) && !!car.rejectContent,
      async run(car) {
        const { default: ChuKuPopup } = await import('@/shared/car/detail/ChuKuPopup.vue')
        await layer(ChuKuPopup, { ckyy: car.rejectContent, isread: true })
      },
    },
    {
      text: '申请在库',
      icon: Warehouse,
      place: 'menu',
      who: maySet('applyLibrary'),
      when: (car) => car.state !== '0',
      run: (car) => upDateCarState({ id: car.id, state: 0 }),
      ...seen('state', 'examineState'),
    },
    {
      text: '申请上架',
      icon: Storefront,
      place: 'menu',
      who: maySet('applySale'),
      when: (car) => car.state !== '1',
      async question(car) {
        loading()
        const allowed = await isUpperShelfByPrice(car.id)
        if (!allowed || !isStillOpen()) return false
        if (allowed.code === 200) return undefined
        const way = await askWay({ title: '友情提示', text: allowed.message, yes: '编辑', no: '忽略' })
        if (way === false) return undefined
        if (way) void edit(car)
        return false
      },
      run: (car) => upDateCarState({ id: car.id, state: 1 }),
      ...seen('state', 'examineState'),
    },
    {
      text: '直接出库',
      icon: Door,
      place: 'menu',
      who: maySet('outBound'),
      when: (car) => car.state !== '2',
      question: sure('您确认将此车辆直接出库'),
      run: (car) => upDateCarState({ id: car.id, state: 2 }),
      ...seen('state', 'examineState'),
    },
    {
      text: '冻结',
      icon: Snowflake,
      place: 'quick',
      who: managers,
      when: (car) => car.frozenStatus !== '1',
      async question(car) {
        if (!(await ask(sure('您确认冻结此车辆')()))) return false
        if (car.rFid) return undefined
        if (await ask(sure('冻结车辆前需先绑定RFID')())) void bind(car)
        return false
      },
      run: (car) => carFrozenStatus(car),
      ...seen('frozenStatus'),
      done: '冻结车辆成功',
    },
    {
      text: '解冻',
      icon: Sun,
      place: 'quick',
      who: managers,
      when: (car) => car.frozenStatus === '1',
      question: sure('您确认解冻此车辆'),
      run: carThawStatus,
      ...seen('frozenStatus'),
      done: '解冻车辆成功',
    },
    { text: '车辆绑定', icon: Barcode, place: 'menu', run: bind },
    { text: '编辑车辆', icon: Pencil, place: 'menu', who: () => btnQx('carAdmin:carInfo:editCar'), run: edit },
    {
      text: '打印价签',
      icon: Tag,
      place: 'menu',
      run: (car) => priceTag({ ...car, fuelType: null }, carDetail.olderPriceTags),
    },
    { text: '车辆检测', icon: Clipboard, place: 'menu', who: ownerSide, run: chooseInspection },
    {
      text: '检测下单',
      icon: CheckCircle,
      place: 'menu',
      who: ownerSide,
      when: (car) => /[134]/.test(car.selectTestCompany ?? ''),
      async run(car) {
        if (await orderInspection(car, once)) await reload()
      },
    },
  ]
}
