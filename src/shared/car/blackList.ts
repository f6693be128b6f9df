import { ask } from '@/frame'

/** Some entries have no reason. */
const sentence = (...parts: (string | null | undefined | false)[]) => parts.filter(Boolean).join('，')

export const blackListWarning = (causes?: string | null) =>
  sentence('此车已被列为黑名单', causes && `原因：${causes}`, '是否继续？')
export const refuseBlackListed = (causes?: string | null) =>
  ask({
    title: '黑名单禁止',
    text: sentence('此车辆已被列为黑名单', causes && `原因：${causes}`, '无法提交'),
    no: null,
  })
