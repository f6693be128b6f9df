import { describe, expect, it, test } from 'vitest'

import { storage } from '@/phone/storage'

import { bodies, prepare, type Prepared } from './bodies'
import { invoiceChecks, type InvoiceForm } from './checks'
import { clearParty, fillParty, fromRecord, PARTIES, readingParty, SIDES, spacedDate } from './parties'
import { blankInvoice, type InvoiceRecord } from './record'

const PERSON = {
  buyIdCardNationalPath: '/back.jpg',
  newMasterName: '方雅琴',
  newMasterIdNum: '330102198811052420',
  newMasterPhone: '13857100001',
  newMasterAddress: '杭州市“西湖”区',
}
const invoice = (own: Partial<InvoiceRecord> = {}): InvoiceRecord => ({
  ...blankInvoice(),
  marketId: '671',
  marketName: '钱江',
  merchantId: 'm',
  merchantName: '宏达',
  ...PERSON,
  ...own,
})

test('a record has its fields, and the parties name nothing else', () => {
  const record = blankInvoice()
  expect(Object.keys(JSON.parse(JSON.stringify(record)))).toHaveLength(127)
  for (const side of SIDES) {
    const { read, person, head, front, back, licence, infoPath, kind, recordId, info, also = [] } = PARTIES[side]
    const fields = [head, front, back, licence, infoPath, kind, recordId, info, ...also]
    for (const field of [...fields, ...Object.values(read), ...Object.values(person)])
      if (field) expect(Object.keys(record)).toContain(field)
  }
})

describe('bodies', () => {
  const body = (own: Partial<InvoiceRecord>, more?: Partial<Prepared>) =>
    bodies.add({ ...prepare(invoice(own), blankInvoice()), ...more })

  it.each<[Partial<InvoiceRecord>, object]>([
    [{}, { subCompanyId: 'm', isAgency: '2', merchantId: 'm', merchantName: '宏达' }],
    [
      { merchantId: '', merchantName: '', agencyId: 'a', agencyName: '快捷' },
      { subCompanyId: 'a', subCompanyName: '快捷', isAgency: '1', merchantId: null, merchantName: null },
    ],
    [{ transactionPrice: '95.5' }, { transactionPrice: 95.5, discountPrice: null, actualPrice: null }],
    [
      { transBothImgUrl: null, invoiceImgUrl: '' },
      { transBothImgUrl: null, invoiceImgUrl: null, buySceneImgUrl: '' },
    ],
    [
      { marketId: 'f2f', displacement: '1.5', nationName: '汉族' },
      { displacement: '1.5L', nationName: '汉族' },
    ],
    [
      { displacement: '1.5', nationName: '汉族', sellHoldPath: 'x' },
      { displacement: '', nationName: '', sellHoldPath: '' },
    ],
    [
      { merchantId: '', merchantName: '', roleName: '车商角色' },
      { isAgency: '2', subCompanyId: '' },
    ],
    [{ drivingLicenseJustPath: null as never }, { drivingLicenseJustPath: '', chargeExplain: null }],
    [{ marketId: 'f2f', displacement: '3' }, { displacement: '3.0L' }],
    [
      { isBuyEnterprise: '3', buyBusinessLicensePath: 'l' },
      { buyIdCardNationalPath: '', transactionBuyIdCardPath: 'l' },
    ],
  ])('%j goes as %j', (own, sent) => expect(body(own)).toMatchObject(sent))

  it('has 109 keys, and each call its own', () => {
    const prepared = prepare(invoice(), blankInvoice())
    const count = (sent: object) => Object.keys(sent).length
    expect([
      count(bodies.add(prepared)),
      count(bodies.addMember({ ...prepared, ...fee })),
      count(bodies.alter(prepared, '7')),
      count(bodies.draft(prepared, 'd', '1')),
      count(bodies.signed(prepared)),
    ]).toEqual([109, 120, 106, 107, 118])
    expect(bodies.signed(prepared)).toMatchObject({ goodsId: null, memberTypeId: null })
  })
  const fee = Object.fromEntries(
    [
      'goodsId',
      'goodsPrice',
      'memberId',
      'moneyCharge',
      'moneyGive',
      'moneyGiveSurplus',
      'moneyChargeSurplus',
      'paymentMethod',
      'companyName',
      'consumerPrice',
    ].map((name) => [name, 0]),
  )
})

describe('what a card says', () => {
  const text = (own: Partial<InvoiceRecord>, stored: Partial<InvoiceRecord> = {}) =>
    prepare(invoice(own), invoice(stored)).buyIdCardInfo
  const HELD = '方雅琴 女 汉 1988 11 05 杭州市西湖区 330102198811052420 公安局 2019 03 18 2039 03 18'

  const [NAME, NUMBER, PLACE] = ['方雅琴', PERSON.newMasterIdNum, '杭州市西湖区']
  it.each<[string, Partial<InvoiceRecord>, string]>([
    ['as it was stored', {}, HELD],
    ['with a corrected name', { newMasterName: '方琴' }, HELD.replace(NAME, '方琴')],
    ['with a corrected address', { newMasterAddress: '杭州市 滨江区' }, HELD.replace(PLACE, '杭州市 滨江区')],
    [
      'with what was read again',
      { newMasterNation: '回', newSigning: '分局' },
      HELD.replace('汉', '回').replace('公安局', '分局'),
    ],
    ['with a corrected number', { newMasterIdNum: '1' }, HELD.replace(NUMBER, '1')],
    ['not of another person', { newMasterName: '李', newMasterIdNum: '1' }, '李    杭州市西湖区 1   '],
    ['not of one without a card', { buyIdCardNationalPath: '', newMasterName: '李', newMasterIdNum: '1' }, ''],
    ['not of a party on record', { buyRecordId: 'r' }, ''],
  ])('goes back %s', (_, own, sent) =>
    expect(text({ buyIdCardInfo: HELD, newMasterAddress: PLACE, ...own }, { newMasterAddress: PLACE })).toBe(sent),
  )
  it('is made up for nobody', () => {
    expect(text({})).toBe('')
    expect(text({ newSigning: '公安局' })).toBe(`${NAME}    ${PLACE} ${NUMBER} 公安局  `)
  })
  it.each([
    ['20200131', '2020 01 31'],
    ['2020-01-31', '2020 01 31'],
    ['长期', '长期  '],
  ])('%s is kept as "%s"', (read, kept) => expect(spacedDate(read)).toBe(kept))
})

test('another person leaves nothing of the former, the same one loses nothing', () => {
  const record = invoice({ buySceneImgUrl: 's', newSigning: '公安局', buyIdCardInfo: 'x' })
  fillParty('buy', record, { newMasterIdNum: PERSON.newMasterIdNum, newMasterPhone: '13857100002' })
  expect(record).toMatchObject({ newMasterName: '方雅琴', buySceneImgUrl: 's', newMasterPhone: '13857100002' })
  const used = { recordId: 'r', recordName: '远航', isEnterprise: '2', idcNumber: '9133', businessLicensePath: 'l' }
  fillParty('buy', record, fromRecord('buy', used as never))
  expect(record).toMatchObject({
    newMasterName: '远航',
    newMasterPhone: '',
    buySceneImgUrl: '',
    newSigning: '',
    buyIdCardInfo: '',
    isBuyEnterprise: '2',
    buyRecordId: 'r',
    buyBusinessLicensePath: 'l',
    buyIdCardNationalPath: '',
  })
  clearParty('buy', record)
  expect(record).toMatchObject({ isBuyEnterprise: '2', buyRecordId: '', newMasterName: '' })
})

test('a reading empties nothing, and knows a second try', () => {
  const read = (side: 'buy' | 'sell', found: object, own = {}) => readingParty(side).fill!(found as never, invoice(own))
  expect(read('buy', { Name: '方雅琴', IdNum: '330102198811052421' })).toEqual({
    newMasterName: '方雅琴',
    newMasterIdNum: '330102198811052421',
  })
  expect(read('buy', { Name: '陈立群', IdNum: '330106198506121210' })).toMatchObject({
    newMasterName: '陈立群',
    newMasterPhone: '',
  })
  const nation = readingParty('buy', { hasNation: true }).fill!({ Nation: '回' }, invoice({ nationName: '汉族' }))
  expect(nation).toMatchObject({ nationName: '回族' })
  const found = { Address: '杭州(西湖)' }
  expect(read('sell', found)).toEqual({ oldMasterAddress: '杭州（西湖）' })
  expect(read('sell', found, { marketId: '3ca', oldMasterAddress: '旧' })).toEqual({ oldMasterAddress: '旧' })
})

describe('checks', () => {
  const complete: Partial<InvoiceRecord> = {
    roleId: 'r',
    roleName: '车商角色',
    oldMasterName: '陈立群',
    oldMasterIdNum: '330106198506121210',
    oldMasterAddress: '杭州',
    oldMasterPhone: '13857100003',
    currentPlateNumber: '浙A12345',
    vehicleType: '轿车',
    brandNumber: '大众',
    regDate: '2020-01-31',
    address: '杭州',
    engineNumber: '1',
    vin: 'LSVAA49J132047371',
    regCertificateNum: '3300',
    intoDmv: '杭州市车管所',
    transactionPrice: '95000',
  }
  function told(form: InvoiceForm, own: Partial<InvoiceRecord>, about = {}) {
    storage.set('qx', 'market')
    const record = invoice({ ...complete, ...own })
    const failed = invoiceChecks(form, about)
      .flat()
      .find(([fails]) => fails(record))
    return typeof failed?.[1] === 'function' ? failed[1](record) : failed?.[1]
  }
  it.each<[InvoiceForm, Partial<InvoiceRecord>, string | undefined]>([
    ['final', {}, undefined],
    ['step', {}, undefined],
    ['final', { roleId: '' }, '请选择所属角色'],
    ['final', { newMasterIdNum: '1' }, '请正确输入买方证件号码'],
    ['onePage', { newMasterIdNum: '1', newMasterPhone: '' }, undefined],
    ['onePage', { marketId: 'e1a', newMasterPhone: '' }, '请正确输入买方手机号'],
    ['change', { marketId: 'e1a', newMasterPhone: '' }, undefined],
    ['final', { isBuyEnterprise: '3', newMasterName: '' }, '请输入买方企业名称'],
    ['onePage', { isBuyEnterprise: '2', newMasterName: '' }, '请输入买方姓名'],
    ['final', { marketId: '686' }, '请输入流水单号'],
    ['final', { marketId: 'eed' }, '请上传交易双方照片'],
    ['final', { marketId: 'f2f', displacement: '1.5' }, '请选择民族'],
    ['final', { businessType: '本地转出', intoDmv: '' }, '请选择转入车管所'],
    ['final', { transactionPrice: '1,200' }, '请输入成交价格'],
    ['final', { agencyMasterName: '张伟民' }, '请输入买方代办人证件号码'],
    ['step', { oldMasterAddress: '', sellAgencyMasterName: '李' }, '请输入卖方代办人证件号码'],
  ])('%s form, %j: %s', (form, own, text) => expect(told(form, own)).toBe(text))
  it('asks no picture of both parties of a stored invoice', () =>
    expect(told('final', { marketId: 'eed' }, { invoiceId: '7' })).toBeUndefined())
})
