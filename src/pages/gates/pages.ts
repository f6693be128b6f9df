import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/PDA/index/index': { title: '道闸管控', load: () => import('./reader/GateHome.vue') },
  '/pages/PDA/info/info': { title: '道闸管控', load: () => import('./reader/OlderGateCar.vue') },
  '/pages/PDA/in/in': { title: '内场出入场', load: () => import('./reader/OlderIn.vue') },
  '/pages/PDA/out/out': { title: '外场出入场', load: () => import('./reader/OlderOut.vue') },
  '/pages/PDA/newInfo/newInfo': { title: '道闸管控', load: () => import('./reader/GateInfo.vue') },
  '/pages/PDA/newOut/newOut': { title: '道闸管控', load: () => import('./reader/OuterPassage.vue') },
  '/pages/PDA/newIn/newIn': { title: '道闸管控', load: () => import('./reader/InnerPassage.vue') },
  '/pages/barrier/blacklist/blacklist': {
    title: '黑名单',
    pullDown: true,
    load: () => import('./barrier/BlackList.vue'),
  },
  '/pages/barrier/barrierLog/barrierLog': { bar: 'own', pullDown: true, load: () => import('./barrier/GateLog.vue') },
  '/pages/barrier/addBlackCar/addBlackCar': { title: '添加黑名单', load: () => import('./barrier/BlackCarForm.vue') },
  '/pages/barrier/updateBlackCar/updateBlackCar': {
    title: '修改黑名单',
    load: () => import('./barrier/BlackCarForm.vue'),
  },
  '/pages/barrier/barrierLog/seachGatePage': {
    search: { placeholder: '搜索RFID/车牌号' },
    buttons: [{}, {}, { text: '取消' }],
    noArrow: true,
    load: () => import('@/shared/car/list/PlateSearch.vue'),
  },
  '/pages/barrierGateWhitelist/barrierGateWhitelist': {
    title: '道闸白名单',
    pullDown: true,
    buttons: [{ text: '增加白名单', color: 'var(--brand-text)' }],
    load: () => import('./barrier/WhiteList.vue'),
  },
  '/pages/barrierGateWhitelist/updateBarrierGateWhite': {
    title: '新增白名单',
    load: () => import('./barrier/WhiteCarForm.vue'),
  },
  '/pages/commodity/afterSafeOrder/afterSafeOrder': {
    title: '售后订单',
    load: () => import('./temporary/AfterSaleOrders.vue'),
  },
  '/pages/common/submitDonePage/submitDonePage': {
    title: '提交成功',
    load: () => import('./temporary/SubmitDone.vue'),
  },
  '/pages/common/promiseBook/promiseBook': { load: () => import('./temporary/PromiseBook.vue') },
  '/pages/common/qrcodeErrPage/qrcodeErrPage': {
    bar: 'own',
    text: 'white',
    load: () => import('./merchantCode/QrcodeErrPage.vue'),
  },
  '/pages/queryCarFarePage/queryCarFarePage': { bar: 'own', load: () => import('./fees/FareQuery.vue') },
  '/pages/queryCarFarePage/queryCarFareResultPage': { title: '查询结果', load: () => import('./fees/FareResult.vue') },
  '/pages/temporaryCar/index/index': {
    title: '临车管控',
    pullDown: true,
    load: () => import('./temporary/ControlPage.vue'),
  },
  '/pages/temporaryCar/info/info': { title: '临车详情', load: () => import('./temporary/EntryDetail.vue') },
  '/pages/temporaryCar/bindRFID/index': { title: '车辆绑定', load: () => import('./temporary/BindTag.vue') },
  '/pages/temporaryCar/selectTemporaryCar/selectTemporaryCar': {
    title: '选择临车类型',
    load: () => import('./temporary/KindChoice.vue'),
  },
  '/pages/temporaryCar/commodityCar/addCar/addCar': {
    title: '新增车辆',
    load: () => import('./temporary/OutsideCarForm.vue'),
  },
  '/pages/temporaryCar/societyCar/addCar/addCar': {
    title: '新增车辆',
    load: () => import('./temporary/StockCarForm.vue'),
  },
  '/pages/temporaryCar/societyCar/bindRfid/bindRfid': {
    title: 'rfid绑定',
    load: () => import('./temporary/ReadTag.vue'),
  },
  '/pages/temporaryCar/info/finTmpOutCarDetail': {
    title: '出场详情',
    bar: 'own',
    load: () => import('./temporary/ExitDetail.vue'),
  },
  '/pages/verification/index/index': { title: '商户验证', load: () => import('./merchantCode/MerchantCheck.vue') },
  '/pages/verification/qrcode/qrcode': { title: '专属二维码', load: () => import('./merchantCode/MerchantCode.vue') },
} satisfies AreaPages
