import type { AreaPages } from '@/frame/routes'

/** One page draws them all; what each holds stands in `tags.ts` under the name of its route. */
const load = () => import('./TagPage.vue')

export default {
  '/pages/carPrint/print/print': { title: '生成价签', load },
  '/pages/carPrint/torvoPrint/torvoPrint': { title: '生成价签', load },
  '/pages/carPrint/treboPrint/treboPrint': { title: '生成价签', load },
  '/pages/carPrint/drumoPrint/drumoPrint': { title: '生成价签', load },
  '/pages/carPrint/carQr/carQr': { title: '打印车码', load },
  '/pages/carPrint/venloPrint/venloPrint': { title: '生成价签', load },
  '/pages/carPrint/quentaPrint/quentaPrint': { title: '生成价签', load },
  '/pages/carPrint/zalunPrint/zalunPrint': { title: '生成价签', load },
  '/pages/carPrint/silkaPrint/silkaPrint': { title: '生成价签', load },
  '/pages/carPrint/morvaPrint/morvaPrint': { title: '生成价签', load },
  '/pages/carPrint/lodraPrint/lodraPrint': { title: '生成价签', load },
  '/pages/carPrint/vaskoPrint/vaskoPrint': { title: '生成价签', load },
  '/pages/carPrint/palvoPrint/palvoPrint': { title: '生成价签', load },
  '/pages/carPrint/tesraPrint/tesraPrint': { title: '生成价签', load },
  '/pages/carPrint/tesraPrint/tesraPrintA3': { title: '生成价签', load },
  '/pages/carPrint/torvoPrintTwo/torvoPrintTwo': { title: '生成价签', load },
  '/pages/carPrint/print/configPrint': { title: '生成价签', load },
  '/pages/carPrint/kirtaPrint/kirtaPrint': { title: '生成价签', load },
  '/pages/carPrint/fenwaPrint/fenwaPrint': { title: '生成价签', load },
} satisfies AreaPages
