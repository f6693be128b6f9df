import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/staff/staffList/staffList': { title: '员工列表', buttons: [{ text: '添加' }] },
  '/pages/staff/staffAdd/staffAdd': { buttons: [{ text: '提交' }] },
  '/pages/staff/staffListPage/staffListPage': { title: '员工管理', pullDown: true },
  '/pages/staff/staffInfoPage/staffInfoPage': { title: '员工信息' },
  '/pages/staff/createStaff/createStaff': { title: '新增员工' },
} satisfies AreaPages
