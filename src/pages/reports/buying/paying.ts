import { isTimeOut } from '@/common/dates'

/** How long a page for paying is good, from the time of the order. */
export const PAY_TIME = 300_000

/** The page of an order's last payment can be used again. */
export const isReusable = ({ payInfo, createTime }: { payInfo?: string | null; createTime?: string | null }) =>
  !!payInfo && !(createTime && isTimeOut(createTime, PAY_TIME))
