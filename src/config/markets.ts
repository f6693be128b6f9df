import { listed, settings } from './settings'

const [slimMarket = '', slimRole = ''] = settings.VITE_SLIM_ADMINISTRATOR?.split('=') ?? []

/** What differs from market to market. Nothing outside this folder knows a market's id. */
export const markets = {
  /** Their car posters carry the messenger's code of the car instead of a QR code of its shop page. */
  WeChatMarket: new Set<string>(['671', '9b8']),
  /** Both owners of an invoice must leave a valid mobile number. */
  ARR_MARKETS_PHONE_MUST: ['e1a', '6d0', '8c4', '4c7', 'c56'],
  /** Markets with inspection badges of their own. */
  badgeMarkets: { zalun: '2ae', torvo: '671', quenta: '9b8' },
  /** They record the outside company's products as first and repeated tests. */
  twoGradeMarkets: listed(settings.VITE_TWO_GRADE_MARKETS),
  /** With what a new plate starts; elsewhere it starts empty. */
  plateProvinces: { bf1: '冀', '671': '浙', '2ae': '苏', '453': '鲁', '09b': '京' } as Record<string, string>,
  /** Visits of users above the markets are counted here. */
  dailyLogDefaultMarketId: '671',
  /** A role of one market that looks after the cars of all markets, with a detail page of its own. */
  slimAdministrator: { marketId: slimMarket, roleId: slimRole },
  /** Here the market's manager may still change the state of a car that has left. */
  leftCarStateEditMarket: ['671'],
  /** Their invoices show whether a payment order is bound, in place of the payment. */
  bindingStateMarkets: ['caf'],
  /** Here an issued invoice is changed and relocated through a form. */
  handlingPageMarkets: ['9b8'],
  /** The one role of one market that gets no statistics entry in the workbench. */
  hiddenStatistics: { marketId: '', roleId: '' },
  /** The market whose figures the data centre shows first to those above the markets. */
  defaultStatisticsMarketId: '671',
  /** Whose ratings are listed for a user without a market of his own. */
  defaultRatingMarketId: '671',
  /** Here merchants add and pay monthly parking cards in the app. */
  monthCardPayMarkets: listed(settings.VITE_MONTH_CARD_MARKETS ?? '671'),
  /** The market whose figures a group sees first, by the group's id; else those of all its markets. */
  groupDefaultMarkets: {} as Record<string, string>,
  /** Users of this market read the cars of shops from a path of their own. */
  ownShopPathMarket: '671',
  /** `latitude` holds the east-west coordinate, `longitude` the north-south one; readers swap them back. */
  marketAddresses: [
    {
      marketId: '671',
      name: '钱江二手车市场',
      latitude: 120.2195,
      longitude: 30.2592,
      location: '浙江省杭州市钱江路1号',
    },
    {
      marketId: 'bf1',
      name: '石门二手车市场',
      latitude: 114.5149,
      longitude: 38.0428,
      location: '河北省石家庄市石门路1号',
    },
    {
      marketId: '2ae',
      name: '金陵二手车市场',
      latitude: 118.7969,
      longitude: 32.0603,
      location: '江苏省南京市金陵路1号',
    },
    {
      marketId: '453',
      name: '泉城二手车市场',
      latitude: 117.1201,
      longitude: 36.6512,
      location: '山东省济南市泉城路1号',
    },
    {
      marketId: '09b',
      name: '京南二手车市场',
      latitude: 116.4074,
      longitude: 39.9042,
      location: '北京市丰台区京南路1号',
    },
  ],
}
