import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/me/myMsg/myMsg': { title: '我的消息', pullDown: true, load: () => import('./MessageList.vue') },
  '/pages/me/myMsgInfo/myMsgInfo': { title: '消息详情', load: () => import('./MessageInfo.vue') },
  '/pages/notice/noticeList/noticeList': {
    title: '消息列表',
    shrinks: true,
    buttons: [{ text: '全部已读' }],
    load: () => import('./NoticeList.vue'),
  },
  '/pages/notice/noticeInfo/noticeInfo': { title: '消息详情', load: () => import('./NoticeInfo.vue') },
} satisfies AreaPages
