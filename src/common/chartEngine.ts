import { BarChart, LineChart, PieChart } from 'echarts/charts'
import { GridComponent, LegendComponent, TooltipComponent } from 'echarts/components'
import { init, use } from 'echarts/core'
import { SVGRenderer } from 'echarts/renderers'

// Only the kinds in use. Drawn as SVG: sharp, and lighter than a canvas for charts of this size.
use([PieChart, LineChart, BarChart, GridComponent, TooltipComponent, LegendComponent, SVGRenderer])

export const startChart = (box: HTMLElement) =>
  init(box, null, { renderer: 'svg', width: box.clientWidth || 350, height: box.clientHeight || 300 })
