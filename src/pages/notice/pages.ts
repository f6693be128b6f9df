import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/notice/noticeList/noticeList': {
    title: '消息列表',
    shrinks: true,
    buttons: [{ text: '全部已读' }],
    load: () => import('./NoticeList.vue'),
  },
  '/pages/notice/noticeInfo/noticeInfo': { title: '消息详情', load: () => import('./NoticeInfo.vue') },
} satisfies AreaPages
