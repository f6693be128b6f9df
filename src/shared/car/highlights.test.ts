import { expect, it } from 'vitest'

import { brightPointsConfigImg, brightPointsConfigToArr } from './highlights'

it('names highlights with the long ones last, and finds the icons of renamed ones', () => {
  expect(brightPointsConfigToArr('360度全景影像,全景天窗,HUD抬头数字显示,座椅加热')).toEqual([
    '全景天窗',
    '座椅加热',
    'HUD抬头数字显示',
    '360度全景影像',
  ])
  expect(brightPointsConfigToArr('')).toEqual([])
  expect(brightPointsConfigImg('电动后备箱')).toBe(brightPointsConfigImg('电动后备厢'))
  expect(brightPointsConfigImg(' 全景天窗')).toBeUndefined()
})
