type Amount = number | string | null | undefined
interface Valued {
  appraisalPrice?: Amount
}

// Values and loans stand in ten thousand yuan, often as texts. They are added and compared in whole yuan.

const yuan = (amount: Amount) => Math.round(Number(amount ?? 0) * 10_000) || 0

/** What cars are worth together, in ten thousand yuan. */
export const sum = (amounts: readonly Amount[]) => amounts.reduce<number>((all, one) => all + yuan(one), 0) / 10_000
export const worth = (cars: readonly Valued[]) => sum(cars.map(({ appraisalPrice }) => appraisalPrice))
/** The same as pages show it, to a tenth. */
export const worthText = (cars: readonly Valued[]) => String(Math.round(yuan(worth(cars)) / 1000) / 10)

/** The lower of two prices; one that is missing or 0 gives way. */
export function lower(one: Amount, other: Amount) {
  const given = [one, other].map(Number).filter((price) => price > 0)
  return given.length ? Math.min(...given) : 0
}

const SHARE = 70
/** The most that is lent on this value, cut to a tenth. Without a share of its own a market lends 70 percent. */
export const maximum = (value: number, share: Amount) =>
  Math.floor(Number(((yuan(value) * (share ? Number(share) : SHARE)) / 100_000).toFixed(6))) / 10 || 0

/** Do the cars that stay cover the loan? */
export const covers = (cars: readonly Valued[], loan: Amount) => yuan(worth(cars)) * SHARE >= yuan(loan) * 100
