import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/carPrint/print/print': { title: '生成价签' },
  '/pages/carPrint/torvoPrint/torvoPrint': { title: '生成价签' },
  '/pages/carPrint/treboPrint/treboPrint': { title: '生成价签' },
  '/pages/carPrint/drumoPrint/drumoPrint': { title: '生成价签' },
  '/pages/carPrint/carQr/carQr': { title: '打印车码' },
  '/pages/carPrint/venloPrint/venloPrint': { title: '生成价签' },
  '/pages/carPrint/quentaPrint/quentaPrint': { title: '生成价签' },
  '/pages/carPrint/zalunPrint/zalunPrint': { title: '生成价签' },
  '/pages/carPrint/silkaPrint/silkaPrint': { title: '生成价签' },
  '/pages/carPrint/morvaPrint/morvaPrint': { title: '生成价签' },
  '/pages/carPrint/lodraPrint/lodraPrint': { title: '生成价签' },
  '/pages/carPrint/vaskoPrint/vaskoPrint': { title: '生成价签' },
  '/pages/carPrint/palvoPrint/palvoPrint': { title: '生成价签' },
  '/pages/carPrint/tesraPrint/tesraPrint': { title: '生成价签' },
  '/pages/carPrint/tesraPrint/tesraPrintA3': { title: '生成价签' },
  '/pages/carPrint/torvoPrintTwo/torvoPrintTwo': { title: '生成价签' },
  '/pages/carPrint/print/configPrint': { title: '生成价签' },
  '/pages/carPrint/kirtaPrint/kirtaPrint': { title: '生成价签' },
  '/pages/carPrint/fenwaPrint/fenwaPrint': { title: '生成价签' },
} satisfies AreaPages
