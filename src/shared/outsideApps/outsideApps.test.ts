import { expect, it } from 'vitest'

import { panel } from '@/phone/panel'

import { backAuthFun, naviDafengCheApp } from './outsideApps'

it('answers the dealer tool and nobody else', async () => {
  const reply = { code: '200', message: 'ok', data: null } as const
  await backAuthFun(reply, { package: 'com.stranger', extra: 'x' })
  expect(panel.asked).toEqual([])
  await backAuthFun(reply, { package: 'com.example.dealertool', extra: 'x' })
  expect(panel.asked).toMatchObject([
    {
      details: {
        activity: 'com.example.dealertool.lanyu.AuthCallbackActivity',
        extras: { data: JSON.stringify({ ...reply, extra: 'x' }) },
      },
    },
  ])
  panel.os = 'ios'
  await backAuthFun(reply, { cbScheme: 'stranger' })
  expect(panel.asked).toHaveLength(1)
  panel.appsInstalled = false
  await naviDafengCheApp('mars://x')
  expect(panel.asked[1]).toMatchObject({ service: 'browser', details: expect.stringContaining('download') })
})
