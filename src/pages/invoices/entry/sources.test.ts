import { describe, expect, it } from 'vitest'
import { reactive } from 'vue'

import { blankInvoice, type InvoiceRecord } from '@/shared/invoice/record'

import { useSources } from './sources'

const CHEN = { oldMasterName: '陈立群', oldMasterIdNum: '330106198506121210', oldMasterPhone: '13857100002' }
const FANG = { oldMasterName: '方雅琴', oldMasterIdNum: '330102198811052420', oldMasterAddress: '杭州' }
const open = (typed: Partial<InvoiceRecord> = {}) => {
  const record = reactive({ ...blankInvoice(), ...typed })
  return { record, ...useSources(record) }
}

describe('whose value holds', () => {
  type Source = Parameters<ReturnType<typeof open>['offer']>[0]
  it.each<[string, Partial<InvoiceRecord>, [Source, Partial<InvoiceRecord>][], Partial<InvoiceRecord>]>([
    [
      'typed over looked up',
      { oldMasterName: '李' },
      [['lastBuyer', CHEN]],
      { oldMasterName: '李', oldMasterPhone: '' },
    ],
    ['an address alone is no seller', { oldMasterAddress: '宁波' }, [['lastBuyer', CHEN]], CHEN],
    [
      'stored over the order',
      {},
      [
        ['order', FANG],
        ['stored', CHEN],
        ['order', FANG],
      ],
      { ...CHEN, oldMasterAddress: '' },
    ],
    [
      'a stored gap is nobody else’s',
      {},
      [
        ['stored', CHEN],
        ['order', { oldMasterAddress: '杭州' }],
      ],
      { oldMasterAddress: '' },
    ],
    [
      'a preset fills what is empty',
      { nationName: '回族' },
      [['market', { nationName: '汉族' }]],
      { nationName: '回族' },
    ],
    [
      'the car over the usual',
      {},
      [
        ['market', { businessType: '本地过户' }],
        ['stock', { businessType: '外地转入' }],
      ],
      { businessType: '外地转入' },
    ],
    [
      'an agency keeps its invoice',
      {},
      [
        ['account', { agencyId: 'a' }],
        ['stock', { merchantId: 'm' }],
      ],
      { merchantId: '' },
    ],
  ])('%s', (_, typed, offers, held) => {
    const { record, offer } = open(typed)
    for (const [source, fields] of offers) offer(source, fields)
    expect(record).toMatchObject(held)
  })

  it('what was chosen once is not preset again', () => {
    const { record, offer } = open()
    offer('market', { isIndicators: '1' })
    record.isIndicators = '0'
    offer('market', { isIndicators: '1' })
    expect(record.isIndicators).toBe('0')
  })
  it('a seller goes with his car, unless the user has touched him', () => {
    const { record, offer, withdraw } = open()
    offer('lastBuyer', { isSellEnterprise: '2', ...CHEN })
    withdraw('lastBuyer')
    expect(record).toMatchObject({ isSellEnterprise: '1', oldMasterName: '', oldMasterPhone: '' })
    offer('lastBuyer', CHEN)
    record.oldMasterPhone = '13857100009'
    withdraw('lastBuyer')
    expect(record).toMatchObject({ oldMasterName: '陈立群', oldMasterPhone: '13857100009' })
  })
})
