import type { BarSeriesOption, LineSeriesOption, PieSeriesOption } from 'echarts/charts'
import type { GridComponentOption, LegendComponentOption, TooltipComponentOption } from 'echarts/components'
import type { ComposeOption } from 'echarts/core'

export type ChartOption = ComposeOption<
  | BarSeriesOption
  | LineSeriesOption
  | PieSeriesOption
  | GridComponentOption
  | LegendComponentOption
  | TooltipComponentOption
>

/** Colours of charts that bring none of their own. */
export const CHART_COLORS = [
  '#1890FF',
  '#91CB74',
  '#FAC858',
  '#EE6666',
  '#73C0DE',
  '#3CA272',
  '#FC8452',
  '#9A60B4',
  '#ea7ccc',
]
/** For trends: blue for the first series, orange for the second. */
const TREND_COLORS = ['#315CF5', '#FF8C1A', '#00A37A', '#7048E8']
const UNITS: Record<string, string> = { uniDays: '天', uniCar: '辆', uniOrder: '单', uniNum: '个' }

export interface ChartSeries {
  name?: string
  data: (number | string | null)[]
  /** Stands behind the values. */
  unit?: string
  /** The unit by its name. */
  format?: string
  /** The day of each value, for the tooltip. */
  arrDate?: string[]
}
/** What line and column charts are given. */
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

const unitOf = (series?: ChartSeries) => series?.unit || UNITS[series?.format ?? ''] || ''

/** The tooltip of one point: its day, the series, the value and the unit. */
export function formatDate01(
  point: { seriesName?: string; value: unknown },
  index: number | null,
  series: ChartSeries[],
) {
  if (index === null) return ''
  const own = series.find(({ name }) => name === point.seriesName)
  const date = series[0]?.arrDate?.[index] || own?.arrDate?.[index]
  return `${date ? `${date} ` : ''}${point.seriesName ?? ''}:${String(point.value ?? '-')}${unitOf(series[0])}`
}

interface RingPoint {
  name: string
  value: unknown
  percent?: number
  data: unknown
}
const unitOfItem = (point: RingPoint) => (point.data as RingItem).unit ?? ''
/** Tooltips of ring charts, by the names under which pages choose them. */
export const RING_TOOLTIPS = {
  tooltipRing01: (point: RingPoint) => `${point.name}\n${String(point.value)}${unitOfItem(point)}  ${point.percent}%`,
  /** The unit tells it all: how often, by how many people. */
  tooltipRing02: (point: RingPoint) => `${point.name}\n${unitOfItem(point)}  ${point.percent}%`,
}

/** Drawn as text, never as markup: names come from the server. */
export const TOOLTIP = {
  renderMode: 'richText',
  confine: true,
  backgroundColor: 'rgba(31, 35, 41, 0.92)',
  borderWidth: 0,
  textStyle: { color: '#fff', fontSize: 13, lineHeight: 20 },
} as const

/** A line or column chart over days or months: legend, unit and tooltip come from its data. */
export function trendOption({ categories, series }: ChartData, kind: 'line' | 'bar' = 'line'): ChartOption {
  const text = { color: '#5C6370', fontSize: 12 }
  const named = series.filter(({ name }) => name)
  const unit = unitOf(series[0])
  return {
    color: TREND_COLORS,
    grid: { top: 44, right: 12, bottom: 4, left: 4, outerBoundsMode: 'same', outerBoundsContain: 'axisLabel' },
    legend: { show: named.length > 0, top: 0, right: 0, itemWidth: 14, itemHeight: 4, icon: 'rect', textStyle: text },
    tooltip: {
      ...TOOLTIP,
      trigger: 'axis',
      formatter: (points) =>
        [points]
          .flat()
          .map((point) => formatDate01(point, point.dataIndex, series))
          .join('\n'),
    },
    xAxis: {
      type: 'category',
      data: categories,
      boundaryGap: kind === 'bar',
      axisLabel: { ...text, hideOverlap: true },
      axisLine: { lineStyle: { color: '#D8DCE2' } },
      axisTick: { show: false },
    },
    yAxis: {
      type: 'value',
      name: unit && `单位：${unit}`,
      nameTextStyle: { ...text, align: 'left' },
      minInterval: 1,
      axisLabel: text,
      splitLine: { lineStyle: { color: '#EDEFF2' } },
    },
    series: series.map(({ name, data }, index) =>
      kind === 'bar'
        ? { type: 'bar', name, data, barMaxWidth: 16, itemStyle: { borderRadius: [4, 4, 0, 0] } }
        : {
            type: 'line',
            name,
            data,
            showSymbol: data.length < 2,
            symbolSize: 8,
            lineStyle: { width: 3 },
            areaStyle: index ? undefined : { opacity: 0.08 },
          },
    ),
  }
}
