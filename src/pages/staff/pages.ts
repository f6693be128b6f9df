import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/staff/staffList/staffList': {
    title: '员工列表',
    buttons: [{ text: '添加' }],
    load: () => import('./OlderStaffList.vue'),
  },
  '/pages/staff/staffAdd/staffAdd': { buttons: [{ text: '提交' }], load: () => import('./OlderStaffForm.vue') },
  '/pages/staff/staffListPage/staffListPage': {
    title: '员工管理',
    pullDown: true,
    buttons: [{ icon: 'add' }],
    load: () => import('./StaffList.vue'),
  },
  '/pages/staff/staffInfoPage/staffInfoPage': { title: '员工信息', load: () => import('./StaffInfo.vue') },
  '/pages/staff/createStaff/createStaff': { title: '新增员工', load: () => import('./StaffForm.vue') },
} satisfies AreaPages
