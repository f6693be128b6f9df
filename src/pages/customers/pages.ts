import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/customer/customerList/customerList': {
    title: '客户列表',
    pullDown: true,
    load: () => import('./older/OlderList.vue'),
  },
  '/pages/customer/addCustomer/addCustomer': { title: '新增客户', load: () => import('./older/OlderEntry.vue') },
  '/pages/customer/followUp/followUp': { title: '编辑客户', load: () => import('./older/OlderFollowUp.vue') },
  '/pages/customer/customerList/customerListPage': {
    title: '客户管理',
    pullDown: true,
    load: () => import('./CustomerList.vue'),
  },
  '/pages/customer/addCustomer/addCustomerBuyPage': { title: '新增买车客户', load: () => import('./BuyEntry.vue') },
  '/pages/customer/addCustomer/addCustomerBuyStepTwoPage': {
    title: '新增买车客户',
    load: () => import('./BuyDemands.vue'),
  },
  '/pages/customer/addCustomer/addNewFollowUp': { title: '新增跟进', load: () => import('./FollowUp.vue') },
  '/pages/customer/updataCustomer/updateAllocation': { title: '分配负责人', load: () => import('./ChangeOwner.vue') },
  '/pages/customer/updataCustomer/updataCar': { title: '推送车商', load: () => import('./PushToMerchant.vue') },
  '/pages/customer/updataCustomer/updataEssential': { title: '编辑基本信息', load: () => import('./EditBasics.vue') },
  '/pages/customer/updataCustomer/updataInfo': { title: '修改需求', load: () => import('./EditBuyer.vue') },
  '/pages/customer/updataCustomer/updataSellInfo': { title: '修改需求', load: () => import('./EditSeller.vue') },
  '/pages/customer/updataCustomer/updataRentInfo': { title: '修改需求', load: () => import('./EditRenter.vue') },
  '/pages/customer/addCustomer/addCustomerMiddlePage': { title: '新增客户', load: () => import('./ChooseKind.vue') },
  '/pages/customer/addCustomer/addCustomerRentPage': { title: '新增场租客户', load: () => import('./RentalEntry.vue') },
  '/pages/customer/addCustomer/addCustomerSellPage': { title: '新增卖车客户', load: () => import('./SellEntry.vue') },
  '/pages/customer/customerInfoPage/customerInfoPage': {
    title: '客户详情',
    bar: 'own',
    load: () => import('./CustomerDetail.vue'),
  },
} satisfies AreaPages
