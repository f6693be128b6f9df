import type { AreaPages } from '@/frame/routes'

const gradeRanking = () => import('./ranking/GradeRanking.vue')

export default {
  '/pages/business/addBusinessOaRecodPage': {
    title: '新增评级记录',
    load: () => import('./points/AddStaffPoints.vue'),
  },
  '/pages/business/addBusinessRecodPage': {
    title: '新增评级记录',
    load: () => import('./points/AddMerchantPoints.vue'),
  },
  '/pages/business/businessInfoOaPage': { title: '评级详情', load: () => import('./points/StaffPointsInfo.vue') },
  '/pages/business/businessInfoPage': { title: '评级详情', load: () => import('./points/MerchantPointsInfo.vue') },
  '/pages/business/businessList': {
    title: '商户业务评级',
    pullDown: true,
    load: () => import('./points/MerchantPoints.vue'),
  },
  '/pages/business/businessListOa': {
    title: '员工业务评级',
    pullDown: true,
    load: () => import('./points/StaffPoints.vue'),
  },
  '/pages/business/businesserList': { title: '选择业务员', load: () => import('./points/ChooseStaff.vue') },
  '/pages/common/selectMarket/selectMarketPage': {
    title: '选择市场',
    load: () => import('./ranking/SelectMarketPage.vue'),
  },
  '/pages/grade/list/list': {
    title: '商户评级',
    pullDown: true,
    shrinks: true,
    buttons: [{ text: '评级排行', color: 'var(--brand-text)' }],
    load: () => import('./merchants/MerchantGrades.vue'),
  },
  '/pages/grade/select/select': { title: '选择评级项目', load: () => import('./merchants/ChooseCycle.vue') },
  '/pages/grade/info/info': { title: '评级详情', load: () => import('./merchants/MerchantGrade.vue') },
  '/pages/grade/info/merchantInfo': { title: '评级详情', load: () => import('./merchants/OwnGrade.vue') },
  '/pages/grade/rating/rating': { title: '开始评级', load: () => import('./merchants/RateMerchant.vue') },
  '/pages/grade/addGrade/addGrade': { title: '新增评级', load: () => import('./merchants/GradeReport.vue') },
  '/pages/me/merchantRanking/merchantRanking': { title: '季度商户考核排行', load: gradeRanking },
  '/pages/me/monthMerchantRanking/monthMerchantRanking': { title: '月度商户考核排行', load: gradeRanking },
  '/pages/me/historicalRanking/historicalRanking': {
    title: '历史排行',
    load: () => import('./ranking/PastPlaces.vue'),
  },
  '/pages/me/monthRankingHistory/monthRankingHistory': { load: gradeRanking },
  '/pages/me/quarterRankingHistory/quarterRankingHistory': { load: gradeRanking },
  '/pages/me/rankingTabMain/rankingTabMain': {
    title: '商户考核排行',
    load: () => import('./ranking/RankingPage.vue'),
  },
} satisfies AreaPages
