import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/preTransfer/preTransferList/preTransferList': {
    title: '预过户列表',
    pullDown: true,
    buttons: [{ icon: 'add' }],
    load: () => import('./PreTransferList.vue'),
  },
  '/pages/preTransfer/preTransferDetail/preTransferDetail': {
    title: '订单详情',
    load: () => import('./PreTransferDetail.vue'),
  },
  '/pages/preTransfer/preTransferAddModifyPage/preTransferAddModifyPage': {
    title: '新增预过户',
    pullDown: true,
    shrinks: true,
    load: () => import('./PreTransferForm.vue'),
  },
  '/pages/preTransfer/transferConfirmSteps/transferConfirmStepOnePage': {
    title: '实名认证',
    pullDown: true,
    load: () => import('./ConsentStep.vue'),
  },
  '/pages/preTransfer/transferConfirmSteps/transferConfirmStepTwoPage': {
    title: '确认付款',
    pullDown: true,
    load: () => import('./PaymentStep.vue'),
  },
  '/pages/preTransfer/preQrCode/preQrCode': {
    bar: 'own',
    text: 'white',
    load: () => import('./PreTransferCode.vue'),
  },
  '/pages/preTransfer/agreements/authServiceAgreementPage': {
    title: '认证服务协议',
    load: () => import('./ServiceAgreement.vue'),
  },
  '/pages/preTransfer/agreements/userAuthAgreementPage': {
    title: '用户授权协议',
    load: () => import('./UserAgreement.vue'),
  },
  '/pages/transfterRecodePage/transfterRecodePage': {
    title: '过户录入',
    load: () => import('./RecordingEntry.vue'),
  },
} satisfies AreaPages
