import { afterEach, beforeEach, expect, test, vi } from 'vitest'

import { chainway, lanyu, panling, pluginNameOf, type RfidReader } from '@/phone/rfid'

const NO_TAG = '未读取到信息，请离近些重新读取'
const ok = 'MT_OK_ERR'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

async function outcome(reader: RfidReader) {
  const start = Date.now()
  const read = reader.read(new AbortController().signal).catch((error: Error) => error.message)
  await vi.advanceTimersByTimeAsync(10_000)
  return [await read, start] as const
}

test.each([
  [{ brand: 'chainway', model: 'C72' }, 'DeviceModule_RFID'],
  [{ brand: 'panling', model: 'PDAT' }, 'UHFUntilModule'],
  [{ brand: 'other', model: 'PDAT' }, 'LANYU-PDA-SDK'],
])('%o is driven through %s', (device, name) => expect(pluginNameOf(device)).toBe(name))

test('the first reader passes over short tags, stops once it has one, and gives up after a while', async () => {
  const answers = [
    { code: 0 },
    { code: 1, data: [{ epc: '1234 5678' }] },
    { code: 1, data: [{ epc: 'AB' }, { epc: 'E200 1234 5678' }] },
  ]
  const stopScan = vi.fn(async () => ({ code: 0 }))
  const base = { init: async () => ({ code: 0 }), stopScan, free: async () => null }
  const startScan = async (_: object, answer: (tags: { code: number }) => void) =>
    answers.forEach((tags) => answer(tags))
  expect((await outcome(chainway({ ...base, startScan })))[0]).toBe('E20012345678')
  expect(stopScan).toHaveBeenCalledOnce()
  expect((await outcome(chainway({ ...base, startScan: async () => {} })))[0]).toBe(NO_TAG)
  expect(stopScan).toHaveBeenCalledTimes(2)
})

test('the second reader tries five times, the third twenty-five times; an error ends the scan', async () => {
  const second = (StartInventorys: () => Promise<{ error: string; tagDataList?: { epc: string }[] }>) =>
    panling({
      StartInventorys,
      initReader: async () => ({ code: ok }),
      closeReader: async () => ({}),
      oPowerDown: async () => ({ success: true }),
    })
  const third = (inventoryRealTimeAsyncFunc: () => Promise<{ code: string; epcStr?: string; msg?: string }>) =>
    lanyu({
      inventoryRealTimeAsyncFunc,
      initSyncFunc: async () => ({ code: '0' }),
      destorySyncFunc: async () => null,
    })

  const nothing = vi.fn(async () => ({ error: ok, tagDataList: [] }))
  expect((await outcome(second(nothing)))[0]).toBe(NO_TAG)
  expect(nothing).toHaveBeenCalledTimes(5)
  expect((await outcome(second(async () => ({ error: ok, tagDataList: [{ epc: ' E2 00 ' }] }))))[0]).toBe('E200')
  expect((await outcome(second(async () => ({ error: '天线故障' }))))[0]).toBe('天线故障')

  const blank = vi.fn(async () => ({ code: '0', epcStr: ' ' }))
  expect((await outcome(third(blank)))[0]).toBe(NO_TAG)
  expect(blank).toHaveBeenCalledTimes(25)
  expect((await outcome(third(async () => ({ code: '1', msg: '模块忙' }))))[0]).toBe('模块忙')
})
