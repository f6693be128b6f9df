import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/customer/customerList/customerList': { title: '客户列表', pullDown: true },
  '/pages/customer/addCustomer/addCustomer': { title: '新增客户' },
  '/pages/customer/followUp/followUp': { title: '编辑客户' },
  '/pages/customer/customerList/customerListPage': { title: '客户管理', pullDown: true },
  '/pages/customer/addCustomer/addCustomerBuyPage': { title: '新增买车客户' },
  '/pages/customer/addCustomer/addCustomerBuyStepTwoPage': { title: '新增买车客户' },
  '/pages/customer/addCustomer/addNewFollowUp': { title: '新增跟进' },
  '/pages/customer/updataCustomer/updateAllocation': { title: '分配负责人' },
  '/pages/customer/updataCustomer/updataCar': { title: '推送车商' },
  '/pages/customer/updataCustomer/updataEssential': { title: '编辑基本信息' },
  '/pages/customer/updataCustomer/updataInfo': { title: '修改需求' },
  '/pages/customer/updataCustomer/updataSellInfo': { title: '修改需求' },
  '/pages/customer/updataCustomer/updataRentInfo': { title: '修改需求' },
  '/pages/customer/addCustomer/addCustomerMiddlePage': { title: '新增客户' },
  '/pages/customer/addCustomer/addCustomerRentPage': { title: '新增场租客户' },
  '/pages/customer/addCustomer/addCustomerSellPage': { title: '新增卖车客户' },
  '/pages/customer/customerInfoPage/customerInfoPage': { title: '客户详情', bar: 'own' },
} satisfies AreaPages
