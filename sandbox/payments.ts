import { refuse } from './ask'
import { happening } from './happenings'
import { newId } from './make'
import { table } from './tables'

/** One page of the online payment service, on which a person pays or declines. */
interface Payment {
  id: string
  title: string
  fen: number
  state: 'open' | 'paid' | 'declined' | 'closed'
  paid: () => void
  declined?: () => void
  /** No money is paid: the person agrees, or does not. */
  consent?: boolean
}
const payments = table<Payment>('id', () => [])

/** Gives the address of its page. */
export function openPayment(payment: Omit<Payment, 'id' | 'state'>) {
  const { id } = payments.add({ ...payment, id: newId(), state: 'open' })
  return `/host/pay/${id}`
}
const ofPage = (address: unknown) =>
  payments.find(
    String(address ?? '')
      .split('/')
      .pop(),
  )
/** Another one has taken its place: nobody can pay there any more. */
export function closePayment(address: unknown) {
  const payment = ofPage(address)
  if (payment?.state === 'open') payment.state = 'closed'
}

function finish(payment: Payment, state: 'paid' | 'declined') {
  if (payment.state !== 'open') refuse('该支付已结束')
  payment.state = state
  payment[state]?.()
}

const among = () => payments.rows.filter(({ state }) => state === 'open')
const text = ({ title, fen }: Payment) => `${title} ${fen / 100}元`
happening('paymentPaid', { title: '在线支付：付款成功', among, text, act: (payment) => finish(payment, 'paid') })
happening('paymentDeclined', {
  title: '在线支付：放弃付款',
  among,
  text,
  act: (payment) => finish(payment, 'declined'),
})

const STATES = { open: '待付款', paid: '付款成功', declined: '已放弃付款', closed: '支付链接已失效' }
const CONSENT_STATES: typeof STATES = { open: '待确认', paid: '已确认', declined: '已取消', closed: '链接已失效' }
const escaped = (part: string) => part.replace(/[<&"]/g, (sign) => `&#${sign.charCodeAt(0)};`)

/** The page itself; `answer` is what its buttons say. */
export function paymentPage(id: string, answer?: string) {
  const payment = payments.find(id)
  if (payment?.state === 'open' && (answer === 'paid' || answer === 'declined')) finish(payment, answer)
  const button = (name: string, value: string) =>
    `<a href="/host/pay/${escaped(id)}?answer=${value}" class="${value}">${name}</a>`
  const { title = '', fen = 0, state = 'closed', consent } = payment ?? {}
  const [yes, no] = consent ? ['确认', '取消'] : ['确认付款', '放弃付款']
  return `<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>收银台</title>
<style>body{margin:0;padding:48px 24px;font:16px sans-serif;text-align:center}b{display:block;margin:16px;font-size:40px}
a{display:block;margin:16px 0;padding:14px;border-radius:24px;color:#1f2329;background:#f0f1f4;text-decoration:none}
.paid{color:#fff;background:#2347c9}</style>
<p>${escaped(title)}</p>${consent ? '' : `<b>¥${(fen / 100).toFixed(2)}</b>`}
<p>${consent ? CONSENT_STATES[state] : STATES[state]}</p>
${state === 'open' ? button(yes!, 'paid') + button(no!, 'declined') : ''}`
}
