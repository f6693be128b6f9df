/** Colours of lines and columns: blue for the first series, orange for the second. */
export const TREND_COLORS = [
  '#315CF5',
  '#FF8C1A',
  '#00A37A',
  '#7048E8',
  '#D92D32',
  '#1AA5C9',
  '#B38600',
  '#C2459B',
  '#5C6370',
]
/** Colours of shares, darkest first. */
export const BLUE_RAMP = [
  '#1744E5',
  '#315CF5',
  '#4E72F5',
  '#6C89F5',
  '#89A0F5',
  '#A7B7F5',
  '#C4CEF5',
  '#E1E6FA',
  '#F0F3FF',
]
const UNITS: Record<string, string> = { uniDays: '天', uniCar: '辆', uniOrder: '单', uniNum: '个' }

export interface ChartLine {
  name?: string
  /** Stands behind the values. */
  unit?: string
  /** One for each place of the axis. */
  values: (number | null)[]
  /** The day of each value, for the tooltip. */
  dates?: string[]
}
export interface ChartOption {
  axis: string[]
  lines: ChartLine[]
  columns?: boolean
}

export interface ChartSeries {
  name?: string
  data: (number | string | null)[]
  unit?: string
  /** The unit by its name. */
  format?: string
  arrDate?: string[]
}
/** Values over days or months as most answers are turned into them. */
export interface ChartData {
  categories: (string | number)[]
  series: ChartSeries[]
}

export interface RingItem {
  name: string
  value: number | string
  unit?: string
}
export interface RingData {
  series: { data: RingItem[] }[]
}

const valueOf = (value: number | string | null | undefined) =>
  value === null || value === undefined || value === '' || Number.isNaN(Number(value)) ? null : Number(value)

/** The chart of such data. The first series gives the unit and the days to those without. */
export function trendOption({ categories, series }: ChartData, kind: 'line' | 'bar' = 'line'): ChartOption {
  const unitOf = (line?: ChartSeries) => line?.unit || UNITS[line?.format ?? ''] || ''
  return {
    axis: categories.map(String),
    columns: kind === 'bar',
    lines: series.map((line) => ({
      name: line.name,
      unit: unitOf(line) || unitOf(series[0]),
      values: categories.map((_, index) => valueOf(line.data[index])),
      dates: line.arrDate?.length ? line.arrDate : series[0]?.arrDate,
    })),
  }
}

/** Round numbers for the axis of values, up to the first that is not below the highest value. */
export function ticksFor(highest: number) {
  const rough = Math.max(highest, 1) / 4
  const power = 10 ** Math.floor(Math.log10(rough))
  const step = Math.max(1, ([1, 2, 2.5, 5, 10].find((times) => times * power >= rough) ?? 10) * power)
  const whole = step > 1 && step < 10 ? Math.ceil(step) : step
  return Array.from({ length: Math.ceil(Math.max(highest, 1) / whole) + 1 }, (_, index) => index * whole)
}
