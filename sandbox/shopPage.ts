/*
 * Serves the page that a visitor sees behind a shared link. The share record is looked up by its
 * id, the visit or the pressed button is written to the visits of the shop, and the page lists
 * what the share offers. Its buttons post back to the same address, so one handler serves both GET
 * and POST. The visitor is a number that picks one of a few made-up guests.
 */
import { Hono } from 'hono'
import { html } from 'hono/html'

import { hexId, newId } from './make'
import { cars } from './records/cars'
import { merchants } from './records/merchants'
import { onSale, services, shares, shopCar, shopCars, shopMarket } from './records/shops'
import { shopOf, visitOf, visits } from './records/visits'

/** What a person finds who opens a link, a card or a code of a shop outside the app. */
interface Shared {
  /**
   * Also the id of the visit row that gathers the counts for this share, if there is one.
   */
  shareId: string
  role?: string
  /**
   * Decides what the page lists: services, the market's contacts, a report, or cars.
   */
  pageName: string
  merchantId?: string | null
  marketId?: string | null
  cliqueId?: string | null
  userId?: string | null
  carId?: string | null
  /**
   * Car ids joined by commas; `carId` goes before them.
   */
  manyCarId?: string
  manyPageTitle?: string
  /**
   * JSON text of further filters for the car list.
   */
  searchParams?: string | null
  /** Of the broker, who is called in the place of the shop. */
  mobile?: string | null
  orderSn?: string | null
  /** "2": cars of the whole market. */
  isMarket?: string | null
}

/**
 * A role that is not in this table leaves `wechatType` null.
 */
const LEVELS: Record<string, string | null> = { 1: '0', 2: '1', 3: '2' }
const ACTIONS = { visit: '0', call: '1', consult: '2', share: '3', follow: '4' }
const NAMES = ['小陈', '海风', '晓梅']
const WORDS: Record<string, string> = { index: '首页', carList: '全部车源', secKill: '限时秒杀', carinfo: '车辆详情' }

/**
 * The shared content is stored as JSON text. An unknown id gives undefined, which the page answers
 * with 404.
 */
const sharedUnder = (id: string | undefined) => {
  const found = shares.find(id)
  return found && (JSON.parse(found.shortContent) as Shared)
}

/** The visit belongs to the shop that the record names, whoever opened the link. */
function act(shared: Shared, kind: keyof typeof ACTIONS, person: number, source: string) {
  const car = cars.find(shared.carId)
  const name = car ? `${car.seriesName}${car.styleName}` : (WORDS[shared.pageName] ?? '微店')
  const page = car ? `carInfoPage?id=${car.id}` : shared.pageName === 'businessCard' ? 'businessCardPage' : 'homePage'
  // The same person number has to give the same id each time, or the count of distinct viewers
  // below would not hold.
  const operationBy = hexId('guest', person)
  // Read before the new row is added. Otherwise the visitor would find himself here and
  // `viewByTimes` would never rise.
  const before = visits.rows.filter(({ shareId }) => shareId === shared.shareId)
  const origin = visits.find(shared.shareId)
  // Guest 0 opening a link twice and guest 1 once makes `viewTimes` grow by 3 but `viewByTimes` by
  // 2. Without an origin row nothing is counted, yet the visit is still added.
  if (origin && kind === 'visit') {
    origin.viewTimes++
    if (!before.some((visit) => visit.operationBy === operationBy)) origin.viewByTimes++
  }
  if (origin && kind === 'share') origin.shareTimes++
  visits.add(
    visitOf({
      id: newId(),
      ...shopOf(shared),
      shareId: shared.shareId,
      operationBy,
      operationType: ACTIONS[kind],
      operationSource: source,
      operationName: WORDS[shared.pageName] ?? '微店',
      operationTitle: name,
      operationUrl: JSON.stringify({
        shareUrlLogo: car?.sharePath ?? '',
        shareUrlTitle: name,
        pagePath: `mini:${page}`,
      }),
      sharePath: car?.sharePath ?? null,
      operationId: car?.id ?? null,
      accessSeconds: kind === 'visit' ? 61 : null,
      wechatNickname: NAMES[person] ?? null,
      wechatHead: `/host/people/${encodeURIComponent(NAMES[person] ?? '')}.svg`,
      wechatMobile: `1395716800${person}`,
      wechatType: LEVELS[shared.role ?? ''] ?? null,
    }),
  )
}

/**
 * What is left in `shared` after the named fields are taken out still holds the car ids.
 */
function offered({ pageName, isMarket, merchantId, marketId, cliqueId, searchParams, ...shared }: Shared) {
  const { carId, manyCarId } = shared
  const ids = carId ? [carId] : manyCarId?.split(',')
  // Ids that no longer lead to a car drop out, as `flatMap` flattens the empty array.
  if (ids) return ids.flatMap((id) => cars.find(id) ?? []).map(shopCar)
  // For the whole market the merchant and the clique must go, or the list would stay narrowed to
  // one shop.
  const scope = isMarket === '2' ? { marketId } : { merchantId, marketId, cliqueId }
  const pick = pageName === 'secKill' ? onSale : undefined
  // The stored filters are spread last and so override the scope where both name a field. At most
  // 20 cars are shown.
  return shopCars({ ...scope, ...(searchParams && JSON.parse(searchParams)) }, pick).slice(0, 20)
}
/** What the visitor reads on the shared page. */
function linesOf(shared: Shared) {
  const market = shopMarket(shared.marketId)
  if (shared.pageName === 'marketServe') return services.rows.map(({ serviceName }) => serviceName)
  if (shared.pageName === 'marketAbout') return [market?.marketName, market?.marketAddress, market?.marketPhone]
  if (shared.pageName === 'examinReport') return [`检测报告 ${shared.orderSn}`]
  return offered(shared).map(({ seriesName, styleName, onlinePriceCents, spikePrice }) =>
    [seriesName, styleName, spikePrice && `秒杀价${spikePrice}万`, onlinePriceCents ? `${onlinePriceCents}万` : '面议']
      .filter(Boolean)
      .join(' '),
  )
}
/**
 * The first number that is not null or undefined wins: the broker's, the merchant's, then the
 * market's.
 */
const calledAt = ({ mobile, merchantId, marketId }: Shared) =>
  mobile ?? merchants.find(merchantId)?.merchantPhone ?? shopMarket(marketId)?.marketPhone ?? ''

export const shopPage = new Hono().on(['GET', 'POST'], '/*', async ({ req: request, html: send }) => {
  // The links at the foot of the page carry the id in the query; other addresses end with it.
  const id = request.query('shareId') ?? new URL(request.url).pathname.split('/').pop()
  const shared = sharedUnder(id)
  if (!shared)
    return send(
      html`<meta charset="utf-8" />
        <p>分享内容不存在</p>`,
      404,
    )
  const form = request.method === 'POST' ? await request.parseBody() : {}
  // A missing or non-numeric person becomes 0, the first guest.
  const person = Number(form.person ?? request.query('as')) || 0
  // A GET has no form, so it counts as a visit.
  const kind = (form.kind as keyof typeof ACTIONS) ?? 'visit'
  // A kind outside the table writes no visit, but the page is still shown.
  if (ACTIONS[kind]) act(shared, kind, person, request.path.includes('lyzhcs') ? '7' : '1')
  const shop = shopOf(shared)
  const text = { visit: '', call: '已拨打电话', consult: '已提交咨询', share: '已转发', follow: '已关注' }[kind]
  return send(
    html`<!doctype html>
      <html lang="zh-CN">
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width" />
        <link rel="icon" href="data:," />
        <title>${shared.manyPageTitle ?? shop.merchantName ?? shop.marketName ?? '澜驭智慧车市'}</title>
        <style>
          body {
            max-width: 480px;
            margin: 0 auto;
            padding: 16px;
            font-family: sans-serif;
          }
          button {
            min-height: 44px;
            margin: 4px;
            padding: 0 16px;
          }
        </style>
        <h1>${shared.manyPageTitle ?? shop.merchantName ?? shop.marketName ?? '澜驭智慧车市'}</h1>
        <p>访客：${NAMES[person]} ${text}</p>
        <ul>
          ${linesOf(shared).map((line) => html`<li>${line}</li>`)}
        </ul>
        <form method="post">
          <input type="hidden" name="person" value="${person}" />
          <button name="kind" value="call">打电话 ${calledAt(shared)}</button>
          <button name="kind" value="consult">咨询</button>
          <button name="kind" value="follow">关注</button>
          <button name="kind" value="share">转发</button>
        </form>
        <p>${NAMES.map((name, index) => html`<a href="?shareId=${shared.shareId}&as=${index}">换成${name}</a> `)}</p>
      </html>`,
  )
})
