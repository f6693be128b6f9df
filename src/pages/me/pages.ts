import type { AreaPages } from '@/frame/routes'

const gradeRanking = () => import('./ranking/GradeRanking.vue')

export default {
  '/pages/me/meInfo/meInfo': { title: ' ', buttons: [{ icon: 'settings' }], load: () => import('./MeInfo.vue') },
  '/pages/me/myMsg/myMsg': { title: '我的消息', pullDown: true, load: () => import('./messages/MessageList.vue') },
  '/pages/me/myOrder/myOrder': { title: '我的订单', load: () => import('./MyOrders.vue') },
  '/pages/me/myShopInfo/myShopInfo': { title: '店铺信息', load: () => import('./ShopInfo.vue') },
  '/pages/me/changeMarket/changeMarket': { title: '切换市场', load: () => import('./changeMarket/ChangeMarket.vue') },
  '/pages/me/myMsgInfo/myMsgInfo': { title: '消息详情', load: () => import('./messages/MessageInfo.vue') },
  '/pages/me/setting/settingList/settingList': { title: '设置', load: () => import('./setting/SettingList.vue') },
  '/pages/me/setting/history/privacy': { title: '历史隐私政策', load: () => import('./setting/PrivacyHistory.vue') },
  '/pages/me/setting/changePassword/changePassword': {
    title: '修改密码',
    load: () => import('./setting/ChangePassword.vue'),
  },
  '/pages/me/setting/accountAdmin/accountAdmin': {
    title: '账号管理',
    load: () => import('./setting/AccountAdmin.vue'),
  },
  '/pages/me/index/index': { title: '个人信息', buttons: [{ icon: 'settings' }], load: () => import('./OlderMe.vue') },
  '/pages/me/integralDynamic/integralDynamic': { title: '积分动态', load: () => import('./PointsRecord.vue') },
  '/pages/me/merchantRanking/merchantRanking': { title: '季度商户考核排行', load: gradeRanking },
  '/pages/me/monthMerchantRanking/monthMerchantRanking': { title: '月度商户考核排行', load: gradeRanking },
  '/pages/me/historicalRanking/historicalRanking': {
    title: '历史排行',
    load: () => import('./ranking/PastPlaces.vue'),
  },
  '/pages/me/monthRankingHistory/monthRankingHistory': { load: gradeRanking },
  '/pages/me/quarterRankingHistory/quarterRankingHistory': { load: gradeRanking },
  '/pages/me/indexVer2/indexVer2': { bar: 'own', load: () => import('./MeTab.vue') },
  '/pages/me/rankingTabMain/rankingTabMain': {
    title: '商户考核排行',
    load: () => import('./ranking/RankingPage.vue'),
  },
  '/pages/me/clipAvatar/clipAvatar': { title: '修改头像', load: () => import('./avatar/ClipAvatar.vue') },
  '/pages/me/setting/deleteAccountPage/deleteAccountPage': {
    title: '账号注销',
    load: () => import('./setting/DeleteAccount.vue'),
  },
  '/pages/me/setting/feedback/feedback': { title: '意见反馈', load: () => import('./setting/FeedbackPage.vue') },
} satisfies AreaPages
