import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/grade/list/list': {
    title: '商户评级',
    pullDown: true,
    shrinks: true,
    buttons: [{ text: '评级排行', color: '#FD5530' }],
  },
  '/pages/grade/select/select': { title: '选择评级项目' },
  '/pages/grade/info/info': { title: '评级详情' },
  '/pages/grade/info/merchantInfo': { title: '评级详情' },
  '/pages/grade/rating/rating': { title: '开始评级' },
  '/pages/grade/addGrade/addGrade': { title: '新增评级' },
} satisfies AreaPages
