import { expect, test, vi } from 'vitest'
import { effectScope, reactive } from 'vue'

import { verifyExistenceVin } from '@/api/carEntry'
import { testBlacklistByVin } from '@/api/testing'
import { notice } from '@/frame/layers'

import { useVinLookup } from './useVinLookup'

vi.mock('@/api/testing', () => ({ testBlacklistByVin: vi.fn() }))
vi.mock('@/api/carEntry', () => ({ verifyExistenceVin: vi.fn() }))
const barred = { vehicleType: '0', limitStatus: '1', abnormalCauses: null }
const answer = (result: unknown, code = 200, message = '') => ({ code, message, result }) as never

test('a verdict belongs to its VIN, and what had no answer is asked for again', async () => {
  vi.mocked(testBlacklistByVin).mockResolvedValueOnce(answer(barred))
  const car = reactive({ vin: 'LSVAM4187C2100001' })
  const lookup = effectScope().run(() =>
    useVinLookup({ vin: () => car.vin, marketId: () => '671', tested: () => true }),
  )!
  await vi.waitFor(() => expect(lookup.barred).toBe(true))

  // Neither the black list nor the stock answers for the next one.
  car.vin = 'LSVAM4187C2100002'
  expect(lookup.barred).toBe(false)
  await vi.waitFor(() => expect(verifyExistenceVin).toHaveBeenCalledOnce())
  vi.mocked(verifyExistenceVin).mockResolvedValueOnce(answer(null, 500, '该车架号已在库'))
  expect(await lookup.refuses()).toBe(false)
  expect([lookup.taken, notice.text]).toEqual(['该车架号已在库', '该车架号已在库'])
  expect(testBlacklistByVin).toHaveBeenCalledTimes(3)
})
