import { keep } from '../host'
import { dice } from '../make'
import { cars } from '../records/cars'
import { type Ask, refuse, serve } from '../serve'

/** A car that drives up and is not in the stock yet: all papers photographed before it is entered are its own. */
function arriving() {
  const known = new Set(cars.rows.map(({ vin }) => vin))
  for (let count = 1; ; count++) {
    const vin = `LSVAM4187C2${String(184_000 + count * 7)}`
    if (!known.has(vin)) return { vin }
  }
}

const list = (fields: Record<string, string>) => Object.entries(fields).map(([key, value]) => ({ key, value }))

/**
 * What is on a picture may stand in its file name: a VIN, 月 for a date to the month, 新能源, 营运, or 空白;
 * on identity cards 长期, 性别不清 or 民族不清.
 */
function written({ files }: Ask) {
  const name = files[0]?.name ?? ''
  const vin = /[A-HJ-NPR-Z0-9]{17}/.exec(name)?.[0]
  return { vin: vin ?? arriving().vin, says: (text: string) => name.includes(text) }
}

function licence(ask: Ask) {
  const { vin, says } = written(ask)
  if (says('空白')) return null
  const { number } = dice(vin)
  const month = `${number(2018, 2023)}-0${number(1, 9)}`
  return list({
    vin,
    currentPlateNumber: says('新能源') ? `浙AD${number(10000, 99999)}` : `浙A${number(1, 9)}K${number(10, 99)}F`,
    engineNumber: `CFB${number(100_000, 999_999)}`,
    vehicleType: '小型轿车',
    brandNumber: '大众牌SVW71810BJ',
    regDate: says('月') ? month : `${month}-1${number(0, 9)}`,
    addr: '浙江省杭州市滨江区江南大道88号',
    nature: says('营运') ? '营运' : '非营运',
    path: keep(ask.files[0]),
  })
}

const PARTIES: Record<string, [prefix: string, name: string, id: string, company: string]> = {
  1: ['old', '陈立群', '330106198506121210', '杭州立群贸易有限公司'],
  2: ['new', '方雅琴', '330102198811052420', '杭州雅琴文化有限公司'],
  3: ['agency', '张伟民', '320102199207214318', '杭州快捷代办服务部'],
}
const party = ({ body }: Ask) => PARTIES[body.state] ?? PARTIES[1] ?? refuse('识别失败')

const prefixed = (prefix: string, fields: Record<string, string>) =>
  list(Object.fromEntries(Object.entries(fields).map(([key, value]) => [prefix + key, value])))

function identityCard(ask: Ask) {
  const [prefix, name, id] = party(ask)
  const { says } = written(ask)
  if (ask.body.side === 'back')
    return prefixed(prefix, {
      Signing: '杭州市公安局西湖分局',
      IdCardStartTime: '2019-03-18',
      IdCardEndTime: says('长期') ? '长期' : '2039-03-18',
    })
  return prefixed(prefix, {
    MasterName: name,
    MasterIdNum: id,
    MasterAddress: '浙江省杭州市西湖区文三路199号3幢502室',
    MasterSex: says('性别不清') ? '' : Number(id[16]) % 2 ? '男' : '女',
    MasterBirthday: `${id.slice(6, 10)}-${id.slice(10, 12)}-${id.slice(12, 14)}`,
    MasterNation: says('民族不清') ? '' : '汉',
  })
}

function businessLicence(ask: Ask) {
  const [prefix, , , company] = party(ask)
  return prefixed(prefix, {
    MasterName: company,
    MasterIdNum: '91330108MA2H1KQX7P',
    MasterAddress: '浙江省杭州市滨江区长河街道滨安路650号',
  })
}

serve('/aliOcrApi', {
  'POST readVehicleLicenseV2': licence,
  'POST readVinCodeV2': (ask) => (written(ask).says('空白') ? null : { vin: written(ask).vin }),
  'POST readIdCardV2': identityCard,
  'POST readLicenseV2': businessLicence,
  'POST readCarRegistration': ({ files }) => keep(files[0]),
  'POST readPlate': () => [JSON.stringify([{ txt: '浙A8K21F' }])],
})
