import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/sellSystem/transferTicket/transferListPage': {
    title: '过户发票',
    pullDown: true,
    load: () => import('./list/TransferList.vue'),
  },
  '/pages/ticket/addTicket/addTicket': {
    title: '我要开票',
    shrinks: true,
    buttons: [{ text: '草稿箱' }],
    load: () => import('./entry/InvoicePage.vue'),
  },
  '/pages/ticket/modifyTicket/modifyTicket': {
    title: '编辑开票',
    shrinks: true,
    load: () => import('./entry/InvoicePage.vue'),
  },
  '/pages/ticket/addrise/addrise': { title: '新增抬头', load: () => import('./titles/TitleForm.vue') },
  '/pages/ticket/listRise/listRise': {
    title: '选择常用抬头',
    pullDown: true,
    buttons: [{ text: '新增抬头', color: 'var(--brand-text)' }],
    load: () => import('./titles/TitleList.vue'),
  },
  '/pages/ticket/ticketInfo/ticketInfo': { title: '发票详情', load: () => import('./detail/OlderDetail.vue') },
  '/pages/ticket/ticketInfo/lookVideo': { title: '预览视频', load: () => import('./detail/LookVideo.vue') },
  '/pages/ticket/agencyList/agencyList': { title: '代办人列表', load: () => import('./AgencyList.vue') },
  '/pages/ticket/list/list': { title: '发票列表', pullDown: true, load: () => import('./list/OlderList.vue') },
  '/pages/ticket/handles/handles': { title: '其他操作', load: () => import('./HandlePage.vue') },
  '/pages/ticket/addTicket/addTicketFinalPage': {
    title: '我要开票',
    shrinks: true,
    buttons: [{ text: '草稿箱' }],
    load: () => import('./entry/InvoicePage.vue'),
  },
  '/pages/ticket/addTicket/addTicketMiddlePage': { title: '我要开票', load: () => import('./entry/StartPage.vue') },
  '/pages/ticket/addTicket/addTicketStepPage': {
    title: '我要开票',
    shrinks: true,
    buttons: [{ text: '草稿箱' }],
    load: () => import('./entry/StepPage.vue'),
  },
  '/pages/ticket/addTicket/addTicketSuccessPage': { title: '提交成功', load: () => import('./entry/SuccessPage.vue') },
  '/pages/ticket/addTicket/handSignTicket/handSignTicket': {
    title: '手写签名',
    noSwipeBack: true,
    load: () => import('./HandSignTicket.vue'),
  },
  '/pages/ticket/addTicket/qrDeliveryPage': { title: '扫码交付', load: () => import('./delivery/QrDeliveryPage.vue') },
  '/pages/ticket/addTicket/remoteAuthPage': { title: '远程认证', load: () => import('./signing/RemoteAuthPage.vue') },
  '/pages/ticket/addTicket/seCarsInLibPage': {
    title: '选择车辆',
    pullDown: true,
    load: () => import('./entry/CarPicker.vue'),
  },
  '/pages/ticket/addTicket/ticketDeliveryPage': {
    title: '发票交付',
    load: () => import('./delivery/DeliveryPage.vue'),
  },
  '/pages/ticket/draftsPage/draftsListPage': {
    title: '草稿箱',
    pullDown: true,
    load: () => import('./DraftsList.vue'),
  },
  '/pages/ticket/list/listShudianPage': {
    title: '发票列表',
    pullDown: true,
    load: () => import('./list/InvoiceList.vue'),
  },
  '/pages/ticket/ticketInfo/ticketInfoVer2': { title: '发票详情', load: () => import('./detail/InvoiceDetail.vue') },
  '/pages/ticket/ticketInfo/ticketPreviewPage': {
    title: '发票预览',
    noSwipeBack: true,
    load: () => import('./detail/InvoicePreview.vue'),
  },
} satisfies AreaPages
