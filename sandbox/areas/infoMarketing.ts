import { forMenu } from '../figures/common'
import { type Use, uses, usesBy, wantedCars } from '../records/usage'
import { type Handler, page, serve } from '../serve'
import { heatPages, usageTotals } from './wholesaleSale'

const visits = (rows: Use[], field: 'page' | 'origin', name: string) =>
  usesBy(rows, field).map(({ name: value, times, people }) => ({
    [name]: value,
    visitNumber: times,
    visitPeopleNumber: people,
  }))
const usePages =
  (pick: (use: Use) => boolean = () => true): Handler =>
  (ask) =>
    page(visits(uses(ask).filter(pick), 'page', 'operationName'), ask.body)
const useOrigins =
  (pick: (use: Use) => boolean): Handler =>
  (ask) => ({ info: visits(uses(ask).filter(pick), 'origin', 'sourceType') })

const ofDealers = ({ shop }: Use) => shop === '2'
const sharedBy = (dealer: boolean) => (use: Use) => ofDealers(use) && use.operation === '3' && use.byDealer === dealer
const shops = (handler: Handler) => forMenu('marketing:microShopDataStat', handler)
const dealerShops = (handler: Handler) => forMenu('marketing:merchantMicroShopStat', handler)

serve('/infoMarketing', {
  'POST isWechatByMany': shops((ask) =>
    ask.body.operationType
      ? { sourceInfo: visits(uses(ask), 'origin', 'sourceType') }
      : { info: usageTotals(uses(ask)) },
  ),
  'POST wechatManyByInfo': shops(usePages()),
  'POST isWechatCarByMany': forMenu('marketing:carHotStatInMarketing', (ask) => ({
    info: wantedCars(ask)
      .slice(0, 3)
      .map(({ title, picture }) => ({ operationTitle: title, sharePath: picture })),
  })),
  'POST selectWechatCarByMany': forMenu('marketing:carHotStatInMarketing', heatPages),
  'POST summaryMerchant': dealerShops((ask) => ({
    info: usageTotals(uses(ask).filter(({ shop }) => shop === ask.body.wechatType)),
  })),
  'POST shareByMerchant': dealerShops(useOrigins(sharedBy(true))),
  'POST selectShareByMerchant': dealerShops(usePages(sharedBy(true))),
  'POST shareByUnMerchant': dealerShops(useOrigins(sharedBy(false))),
  'POST selectShareByUnMerchant': dealerShops(usePages(sharedBy(false))),
  'POST infoByMany': dealerShops(useOrigins(ofDealers)),
  'POST selectOtherByMany': dealerShops(usePages(ofDealers)),
})
