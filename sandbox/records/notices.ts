import { daysAgo, hexId } from '../make'
import { table } from '../tables'

export interface Notice {
  noticeId: string
  title: string
  content: string
  createDate: string
  /** "1" read. */
  isYesRead: string
}

const TEXTS: [title: string, content: string][] = [
  ['元旦期间过户窗口开放时间调整通知', '元旦当天过户窗口休息，次日起照常办理。请各车商提前安排过户手续。'],
  ['停车场A区地面维护，请提前移车', '本周六8:00至18:00，A区地面维护。请在周五闭市前将车辆移至B区。'],
  ['检测中心新增新能源电池检测', '即日起可预约电池健康检测，检测时间约40分钟，报告当日出具。'],
  ['关于规范车辆展示价格的提醒', '请核对线上零售价与展示牌价格，保持一致。'],
  ['冬季消防安全检查安排', '市场将于下周二进行消防检查，请清理消防通道。'],
]

export const notices = table<Notice>('noticeId', () =>
  Array.from({ length: 23 }, (_, index) => {
    const [title, content] = TEXTS[index % TEXTS.length] ?? ['', '']
    return {
      noticeId: hexId('notice', index),
      title,
      content: `<p>${content}</p>`,
      createDate: daysAgo(index * 2, 9, 30),
      isYesRead: index < 2 ? '0' : '1',
    }
  }),
)
