import type { Car } from '@/api/car'
import { getTestType } from '@/api/market'
import { chooseRow } from '@/composables/asks'
import type { useOnce } from '@/composables/useOnce'
import { ask, toast, useStillOpen } from '@/frame'
import { orderInspection as order, tracedBy } from '@/shared/inspection/orders'
import { filterGlobalCompanyName, filterGlobalTestingName, TEST_COMPANY_ALL } from '@/shared/inspection/testingNames'

/** The companies whose inspections are ordered without a page of their own. */
const COMPANIES = ['1', '3', '4']

async function kindsOf(company: string, marketId: string) {
  if (company !== '1') return TEST_COMPANY_ALL.find(({ id }) => id === company)?.subAssay.map(({ id }) => id) ?? []
  const reply = await getTestType(marketId)
  if (reply?.code === 200) return reply.result ?? []
  toast(reply?.message || '加载失败，请重试')
}

/** Orders an inspection of the car. True when it is placed. */
export async function orderInspection(car: Car, once: ReturnType<typeof useOnce>) {
  const companies = (car.selectTestCompany ?? '').split(',').filter((code) => COMPANIES.includes(code))
  const named = companies.map((code) => ({ lable: filterGlobalCompanyName(code, ''), code }))
  const company = (named.length > 1 ? await chooseRow('选择检测公司', named, { atOnce: true }) : named[0])?.code
  if (!company) return false

  const isStillOpen = useStillOpen()
  const kinds = await kindsOf(company, car.marketId ?? '')
  if (!kinds || !isStillOpen()) return false
  if (!kinds.length) return void toast('暂无检测产品')
  const rows = kinds.map((kind) => ({ lable: filterGlobalTestingName(company, kind) ?? kind, kind }))
  const chosen = await chooseRow('选择检测产品', rows, { atOnce: true })
  if (!chosen) return false

  let placed = false
  await ask({
    title: '检测下单',
    text: `${filterGlobalCompanyName(company, '')}：${chosen.lable}，确认下单？`,
    async act() {
      const own = company === '4' ? { address: undefined } : undefined
      const call = async () => order(company, car, chosen.kind, own)
      const reply = await once(() => tracedBy(car.vin))(call)
      if (reply) toast(reply.message)
      placed = reply?.code === 200
      // This company answers once: another try is a new order.
      return placed || company === '3'
    },
  })
  return placed
}
