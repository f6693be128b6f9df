import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/BusiCar/busiCar/busiCar': {
    title: '业务车',
    pullDown: true,
    buttons: [{ icon: 'add' }],
    load: () => import('./business/BusinessList.vue'),
  },
  '/pages/BusiCar/addBusiCar/addBusiCar': { title: '新增业务车', load: () => import('./business/BusinessForm.vue') },
  '/pages/BusiCar/busiCarDetail/busiCarDetail': {
    title: '业务车详情',
    load: () => import('./business/BusinessDetail.vue'),
  },
  '/pages/BusiCar/updataBusiCar/updataBusiCar': {
    title: '修改业务车',
    load: () => import('./business/BusinessForm.vue'),
  },
  '/pages/backupsCar/addBackUpsCar/addBackUpsCar': {
    title: '新增整备',
    load: () => import('./service/ServiceForm.vue'),
  },
  '/pages/backupsCar/backupsCarList/backupsCarList': {
    title: '整备车辆',
    pullDown: true,
    load: () => import('./service/ServiceList.vue'),
  },
  '/pages/backupsCar/updataBackUpsCar/updataBackUpsCar': {
    title: '整备车编辑',
    load: () => import('./service/ServiceForm.vue'),
  },
  '/pages/carAdmin/addSpecialCar/addSpecialCar': { title: '新增特殊车', load: () => import('./SpecialHub.vue') },
  '/pages/monthCar/monthCarList/monthCarList': {
    title: '月租车',
    pullDown: true,
    buttons: [{ text: '新增', color: 'var(--brand-text)' }],
    load: () => import('./monthCards/OlderCardList.vue'),
  },
  '/pages/monthCar/addMonthCar/addMonthCar': {
    title: '添加月租车',
    load: () => import('./monthCards/OlderCardForm.vue'),
  },
  '/pages/monthCar/monthCarDetail/monthCarDetail': {
    title: '月租车详情',
    load: () => import('./monthCards/OlderCardDetail.vue'),
  },
  '/pages/monthCar/updataMonthCar/updataMonthCar': {
    title: '修改月租车',
    load: () => import('./monthCards/OlderCardForm.vue'),
  },
  '/pages/monthlyRentalCar/monthCarPayConfirmPage': {
    title: '确认支付',
    load: () => import('./monthCards/PayConfirm.vue'),
  },
  '/pages/monthlyRentalCar/monthCarPayPage': { title: '月租车缴费', load: () => import('./monthCards/PayPage.vue') },
  '/pages/monthlyRentalCar/monthlyRentalCarAdd': {
    title: '新增月租车',
    load: () => import('./monthCards/CardForm.vue'),
  },
  '/pages/monthlyRentalCar/monthlyRentalCarAddMerchant': {
    title: '新增月租车',
    load: () => import('./monthCards/MerchantCardForm.vue'),
  },
  '/pages/monthlyRentalCar/monthlyRentalCarInfo': {
    title: '月租车详情',
    load: () => import('./monthCards/CardDetail.vue'),
  },
  '/pages/monthlyRentalCar/monthlyRentalCarList': {
    title: '月租车',
    pullDown: true,
    buttons: [{ text: '新增', color: 'var(--brand-text)' }],
    load: () => import('./monthCards/CardList.vue'),
  },
  '/pages/monthlyRentalCar/payRecordsPage': { title: '支付记录', load: () => import('./monthCards/PayRecords.vue') },
} satisfies AreaPages
