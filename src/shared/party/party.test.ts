import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { reactive } from 'vue'

import * as frame from '@/frame'

import { fillFrom, foundIn, type Party } from './party'
import PartyBlock from './PartyBlock.vue'

const start = {
  kind: '0',
  front: '',
  back: '',
  paper: '',
  name: '',
  idNumber: '',
  firm: '',
  code: '',
  place: '',
  phone: '',
}
type Start = { [K in keyof typeof start]: string | null }
const seller: Party<Start> = {
  word: '卖方',
  kind: 'kind',
  front: 'front',
  back: 'back',
  licence: 'paper',
  person: { name: 'name', number: 'idNumber', address: 'place', phone: 'phone' },
  company: { name: 'firm', number: 'code', address: 'place', phone: 'phone' },
}

it.each(['new', 'old', 'agency'])('papers of the %s owner fill the fields of person and company', (owner) => {
  const reading = [
    { key: `${owner}MasterName`, value: '王芳' },
    { key: `${owner}MasterIdNum`, value: '110' },
    { key: `${owner}MasterAddress`, value: null },
    { key: `${owner}Signing`, value: '公安局' },
  ]
  expect(fillFrom(seller, seller.person, reading, start)).toEqual({ name: '王芳', idNumber: '110' })
  expect(fillFrom(seller, seller.company, reading, start)).toEqual({ firm: '王芳', code: '110' })
  expect(foundIn(reading).Signing).toBe('公安局')
})

it('another kind is set at once, or after a question where something would be lost', async () => {
  const question = vi.spyOn(frame, 'ask').mockResolvedValueOnce(false).mockResolvedValueOnce(true)
  const record = reactive<Start>({ ...start })
  const block = mount(PartyBlock<Start>, { props: { party: seller, record } })
  const tap = (index: number) => block.findAll('.options button')[index]!.trigger('click')
  await tap(1)
  expect([record.kind, question.mock.calls.length]).toEqual(['1', 0])
  Object.assign(record, { firm: '远景', place: '杭州' })
  await tap(0)
  expect([record.kind, record.firm, record.place]).toEqual(['1', '远景', '杭州'])
  await tap(0)
  expect([record.kind, record.firm, record.place]).toEqual(['0', null, null])
})

it('a guarded block changes nothing and tells its page', async () => {
  const guard = vi.fn()
  const record = reactive<Start>({ ...start })
  const block = mount(PartyBlock<Start>, { props: { party: seller, record, guard } })
  await block.findAll('.options button')[1]!.trigger('click')
  expect([record.kind, guard.mock.calls.length]).toEqual(['0', 1])
})
