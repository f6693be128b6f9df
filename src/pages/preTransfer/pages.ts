import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/preTransfer/preTransferList/preTransferList': { title: '预过户列表', pullDown: true },
  '/pages/preTransfer/preTransferDetail/preTransferDetail': { title: '订单详情' },
  '/pages/preTransfer/preTransferAddModifyPage/preTransferAddModifyPage': { title: '新增预过户', pullDown: true },
  '/pages/preTransfer/transferConfirmSteps/transferConfirmStepOnePage': { title: '实名认证', pullDown: true },
  '/pages/preTransfer/transferConfirmSteps/transferConfirmStepTwoPage': { title: '确认付款', pullDown: true },
  '/pages/preTransfer/preQrCode/preQrCode': { bar: 'own', text: 'white' },
  '/pages/preTransfer/agreements/authServiceAgreementPage': { title: '认证服务协议' },
  '/pages/preTransfer/agreements/userAuthAgreementPage': { title: '用户授权协议' },
  '/pages/transfterRecodePage/transfterRecodePage': { title: '过户录入' },
} satisfies AreaPages
