import dayjs from 'dayjs'

import { daysAgo, hexId, TIME } from '../make'
import { table } from '../tables'
import { users } from './users'

/** What one user has been sent. */
interface Addressed {
  userId: string
  title: string
  createDate: string
}
export interface Notice extends Addressed {
  noticeId: string
  noticeContent: string
  /** "1" read. */
  isYesRead: string
}
export interface Message extends Addressed {
  id: string
  content: string
  /** 0 unread. */
  isRead: number
}

const ago = (amount: number, unit: 'second' | 'minute' | 'hour') => dayjs().subtract(amount, unit).format(TIME)
/** The newest are of every age; the others came every other day. */
const TIMES = [
  () => ago(30, 'second'),
  () => ago(5, 'minute'),
  () => daysAgo(1, 23, 50),
  () => ago(30, 'hour'),
  () => daysAgo(3, 9, 30),
]
const LAST_YEAR = () => dayjs().subtract(1, 'year').endOf('year').hour(9).minute(0).second(0).format(TIME)
const timeOf = (index: number, count: number) =>
  index === count - 1 ? LAST_YEAR() : (TIMES[index]?.() ?? daysAgo(index * 2 - 5, 9, 30))

const NOTICES: [title: string, content: string][] = [
  [
    '元旦期间过户窗口开放时间调整通知',
    '<p>各位车商：</p><p>元旦当天过户窗口<strong>休息一天</strong>，次日起照常办理。请提前安排过户手续，避免影响客户提车。</p>' +
      '<ul><li>12月31日：8:30 至 16:00</li><li>1月1日：休息</li><li>1月2日起：8:30 至 17:30</li></ul>' +
      '<p><img src="/host/adverts/wholesale.svg"></p>' +
      '<p>办理所需材料见<a href="https://report.example.com/transfer">过户须知</a>。</p>' +
      '<script>localStorage.clear()</script><a href="javascript:localStorage.clear()">联系客服</a>',
  ],
  ['停车场A区地面维护，请提前移车', '<p>本周六8:00至18:00，A区地面维护。请在周五闭市前将车辆移至B区。</p>'],
  ['检测中心新增新能源电池检测', '<p>即日起可预约电池健康检测，检测时间约40分钟，报告当日出具。</p>'],
  ['关于规范车辆展示价格的提醒', '<p>请核对线上零售价与展示牌价格，保持一致。</p>'],
  ['冬季消防安全检查安排', '<p>市场将于下周二进行消防检查，请清理消防通道。</p>'],
]
const MESSAGES: [title: string, content: string][] = [
  ['车辆出库申请已通过', '浙A·8K21F 大众帕萨特的出库申请已通过，请在今日闭市前离场。'],
  ['检测报告已出具', '宝马 X3 的检测报告已出具，可在车辆详情中查看。'],
  ['过户预约提醒', '您预约了明天上午10:00办理过户，请携带登记证书和行驶证原件。'],
  ['场租即将到期', 'A1区车位场租将于本月底到期，请及时续费。'],
]

const toEverybody = <T>(make: (userId: string) => T[]) => users.rows.flatMap(({ userId }) => make(userId))
const times = <T>(count: number, make: (index: number) => T) => Array.from({ length: count }, (_, index) => make(index))

export const notices = table<Notice>('noticeId', () =>
  toEverybody((userId) =>
    times(23, (index) => {
      const [title, noticeContent] = NOTICES[index % NOTICES.length]!
      return {
        noticeId: hexId('notice', userId, index),
        userId,
        title,
        noticeContent,
        createDate: timeOf(index, 23),
        isYesRead: index < 4 ? '0' : '1',
      }
    }),
  ),
)

export const messages = table<Message>('id', () =>
  toEverybody((userId) =>
    times(21, (index) => {
      const [title, content] = MESSAGES[index % MESSAGES.length]!
      return {
        id: hexId('message', userId, index),
        userId,
        title,
        content,
        createDate: timeOf(index, 21),
        isRead: index < 3 ? 0 : 1,
      }
    }),
  ),
)
