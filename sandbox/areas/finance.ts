import { newId, now } from '../make'
import { cars } from '../records/cars'
import { isHeld } from '../records/holders'
import { financeCompanies, type FinanceExit, isOpenExit, settleExits } from '../records/temporaryCars'
import {
  type Ask,
  both,
  found,
  holds,
  lenders,
  paged,
  refuse,
  remove,
  seesPassers,
  serve,
  step,
  told,
  type Who,
} from '../serve'

/** A finance company sees the cars that it has paid for. */
const seesExit: Who = (user, exit?: FinanceExit) =>
  seesPassers(user, exit) && (!lenders(user) || exit?.financeCompanyId === user.financeCompanyId)
const may = (button: string) => both(holds(`temporaryCar:finTmpOutCarTab:${button}`), seesExit)
const exits = settleExits

serve('/finance', {
  'POST applyOut': (ask) => {
    const car = found(cars, ask, 'carId')
    if (!seesPassers(ask.user, car)) refuse('您没有权限进行此操作')
    if (car.financeCar !== '1') refuse('该车不是金融车')
    const own = exits().rows.filter(({ carId }) => carId === car.id)
    if (own.some(({ auditStatus }) => auditStatus === '0')) refuse('该车已有待审核的临时出场申请')
    if (own.some(isOpenExit)) refuse('该车已有未结束的临时出场')
    exits().add({
      ...ask.body,
      id: newId(),
      marketId: car.marketId,
      marketName: car.marketName,
      merchantId: car.relationId,
      merchantName: car.merchantName,
      seriesName: car.seriesName,
      styleName: car.styleName,
      vin: car.vin,
      financeCompanyName: financeCompanies.find(({ id }) => id === car.financeCompanyId)?.companyName ?? null,
      applyDate: now(),
      applyBy: ask.user.realName,
      auditStatus: '0',
      loanArr: [],
    })
    return told('申请成功')
  },
  'POST selectTempMany': (ask) =>
    paged(exits(), {
      same: ['marketId', 'merchantId', 'frozenType', 'auditStatus', 'financeCompanyId'],
      containing: ['vin', 'orderSn'],
      seen: seesExit,
      // Who came back late is back too.
      also: ({ controlStatus }, { body }) =>
        body.controlStatus
          ? (controlStatus === '2' ? '0' : controlStatus) === body.controlStatus
          : body.auditStatus !== '1' || !controlStatus,
      order: () => (a, b) => String(b.applyDate).localeCompare(String(a.applyDate)),
    })(ask),
  'GET tempInfo/:id': (ask) => {
    const exit = found(exits(), ask)
    return seesExit(ask.user, exit) ? exit : refuse('记录不存在')
  },
  'POST getPassApplyById': (ask) =>
    step(
      exits(),
      { auditStatus: ['0', '1'] },
      {
        who: may('pass'),
        unless: ({ carId }) => !isHeld(carId!, 'market', 'loan', 'company') && '车辆已解冻，无需临时出场',
      },
    )(ask),
  'POST getNoPassApplyById': (ask: Ask) =>
    step(
      exits(),
      { auditStatus: ['0', '2'] },
      { who: may('reject'), unless: (_, { body }) => !body.rejectedReason && '请输入驳回原因' },
    )(ask),
  'POST getUnApplyOutById': (ask) =>
    remove(exits(), {
      who: may('delete'),
      unless: ({ auditStatus }) => auditStatus === '1' && '当前状态不能进行此操作',
      message: '删除成功',
    })(ask),
})
