import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'
import { Hono } from 'hono'

import { taggedCars } from './areas/gateReader'
import { Refusal } from './ask'
import { seeFace } from './faceChecks'
import { allHappenings, happen } from './happenings'
import { UPDATE } from './host'
import { calls, type Forced, forceNext, reset, unknownPaths } from './journal'
import { payInProgram } from './programs'
import { userOfToken } from './records/users'

/** What a person who tries the app, or a test, can have the server answer next. */
export const PRESETS: Record<string, Forced> = {
  登录过期: { code: 401, message: '登录已过期，请重新登录' },
  短信发送失败: { path: '/verify/sendSms', code: 500, message: '短信发送失败' },
  证件识别失败: { path: '/aliOcrApi/readIdCardV2', result: null, code: 200 },
  行驶证识别失败: { path: '/aliOcrApi/readVehicleLicenseV2', result: null, code: 200 },
  车架号识别失败: { path: '/aliOcrApi/readVinCodeV2', result: null, code: 200 },
  未识别到车型: { path: '/car/getAnalysisByVin', result: [], code: 200 },
  有新版本: {
    path: '/appVersion/selectAppVersionByAppId',
    code: 200,
    result: {
      status: '1',
      version: '9.9.9',
      note: '更流畅，更稳定',
      urlAndroid: '/host/app/update.apk',
      wgtUrl: '/host/app/update.wgt',
      sha256: bytesToHex(sha256(utf8ToBytes(UPDATE))),
    },
  },
  人脸认证未通过: { path: '/verify/faceVerifyMany', code: 500, message: '人脸认证未通过' },
  之家图片上传失败: { path: /uploadimage\.ashx$|uploadAutoHomeImg$/, code: 1, message: '图片不符合之家要求' },
  大风车拒绝同步: { path: '/souche/selectiveSynchronization', code: 500, message: '大风车暂时无法接收车辆' },
  价签信息读取失败: { path: /getLabelData/, code: 500, message: '查询失败' },
  分享内容未存储: { path: '/wechatUser/shortUrlUp', code: 500, message: '分享内容存储失败' },
  分享日志未存储: { path: '/wechatUser/upWechatLog', code: 500, message: '' },
  服务器故障: { status: 502 },
  资金操作成功但没有回答: { path: /Pay$|(Cancel|Refund)ById$|BuyCarOrder$|OrderRefund$/, lost: true },
  回答很慢: { delay: 8000 },
  // Longer than the app waits.
  请求超时: { delay: 61_000 },
}

/** A refusal is told to the person who tries the app. */
async function outcome(act: () => unknown) {
  try {
    return { code: 200, message: '已发生', result: await act() }
  } catch (error) {
    if (error instanceof Refusal) return { code: error.code, message: error.message }
    throw error
  }
}

export const panel = new Hono()
  .get('/calls', (context) => context.json(calls))
  .get('/unknown', (context) => context.json([...unknownPaths]))
  .get('/tags', (context) => context.json(taggedCars()))
  .get('/presets', (context) => context.json(PRESETS))
  .post('/next', async (context) => {
    const { preset, ...answer } = await context.req.json<Forced & { preset?: string }>()
    forceNext({ ...(preset && PRESETS[preset]), ...answer })
    return context.json({ code: 200 })
  })
  .get('/happenings', (context) => context.json(allHappenings()))
  .post('/happen', async (context) => {
    const { name, id } = await context.req.json<{ name: string; id?: string }>()
    return context.json(await outcome(() => happen(name, id)))
  })
  .post('/program', async (context) => {
    const { id, path, token } = await context.req.json<{ id: string; path: string; token: string }>()
    return context.json(await outcome(() => payInProgram(id, path, userOfToken(token)!)))
  })
  .post('/face', async (context) => {
    const { certifyId, code } = await context.req.json<{ certifyId: string; code: number }>()
    seeFace(certifyId, code)
    return context.json({ code: 200 })
  })
  .post('/reset', (context) => {
    reset()
    return context.json({ code: 200 })
  })
