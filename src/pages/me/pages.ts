import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/me/meInfo/meInfo': { title: ' ', buttons: [{ icon: 'settings' }], load: () => import('./MeInfo.vue') },
  '/pages/me/myOrder/myOrder': { title: '我的订单', load: () => import('./MyOrders.vue') },
  '/pages/me/myShopInfo/myShopInfo': { title: '店铺信息', load: () => import('./ShopInfo.vue') },
  '/pages/me/changeMarket/changeMarket': { title: '切换市场', load: () => import('./changeMarket/ChangeMarket.vue') },
  '/pages/me/setting/settingList/settingList': { title: '设置', load: () => import('./settings/SettingList.vue') },
  '/pages/me/setting/history/privacy': { title: '历史隐私政策', load: () => import('./settings/PrivacyHistory.vue') },
  '/pages/me/setting/changePassword/changePassword': {
    title: '修改密码',
    load: () => import('./settings/ChangePassword.vue'),
  },
  '/pages/me/setting/accountAdmin/accountAdmin': {
    title: '账号管理',
    load: () => import('./settings/AccountAdmin.vue'),
  },
  '/pages/me/index/index': { title: '个人信息', buttons: [{ icon: 'settings' }], load: () => import('./OlderMe.vue') },
  '/pages/me/integralDynamic/integralDynamic': { title: '积分动态', load: () => import('./PointsRecord.vue') },
  '/pages/me/indexVer2/indexVer2': { bar: 'own', load: () => import('./MeTab.vue') },
  '/pages/me/clipAvatar/clipAvatar': { title: '修改头像', load: () => import('./avatar/ClipAvatar.vue') },
  '/pages/me/setting/deleteAccountPage/deleteAccountPage': {
    title: '账号注销',
    load: () => import('./settings/DeleteAccount.vue'),
  },
  '/pages/me/setting/feedback/feedback': { title: '意见反馈', load: () => import('./settings/FeedbackPage.vue') },
} satisfies AreaPages
