/*
 * Parses compact lists of names into catalogues of brands and their series. The known brands come
 * from a detailed table, the others get series made up by rule, and one parser turns both into
 * records and gives out the ids. A further catalogue repeats the passenger cars under other ids.
 * Catalogues are built once, when the module loads, while styles are computed at each request. A
 * style's id contains that of its series, so the id alone is enough to find it.
 */
import dayjs from 'dayjs'

import { byLetter } from '../make'

// maker: series, body, engine (the battery models "电"), price of the new car in ten thousand yuan
const KNOWN = `
1 大众 | 一汽-大众: 速腾 紧凑型 1.4T 15, 迈腾 中型车 2.0T 22, 高尔夫 紧凑型 1.4T 14, 探岳 SUV 2.0T 21, 宝来 紧凑型 1.5L 11 | 上汽大众: 帕萨特 中型车 2.0T 21, 途观L SUV 2.0T 23, 朗逸 紧凑型 1.5L 12, Polo 小型车 1.5L 10, 途昂 SUV 2.0T 33, ID.4X SUV 电 20 | 进口大众: 途锐 SUV 3.0T 62, 蔚揽 中型车 2.0T 30
3 丰田 | 一汽丰田: 卡罗拉 紧凑型 1.2T 13, RAV4荣放 SUV 2.0L 20, 亚洲龙 中型车 2.5L 23, 奕泽 SUV 2.0L 16 | 广汽丰田: 凯美瑞 中型车 2.5L 22, 汉兰达 SUV 2.5L 30, 雷凌 紧凑型 1.2T 13, 威兰达 SUV 2.0L 20, 赛那 MPV 2.5L 35 | 进口丰田: 埃尔法 MPV 2.5L 87, 普拉多 SUV 3.5L 48
14 本田 | 东风本田: 思域 紧凑型 1.5T 14, CR-V SUV 1.5T 20, XR-V SUV 1.5L 14, 艾力绅 MPV 2.0L 28 | 广汽本田: 雅阁 中型车 1.5T 20, 飞度 小型车 1.5L 9, 奥德赛 MPV 2.0L 25, 皓影 SUV 1.5T 20, 缤智 SUV 1.5L 14
15 宝马 | 华晨宝马: 3系 中型车 2.0T 33, 5系 中大型 2.0T 46, X3 SUV 2.0T 43, X1 SUV 2.0T 30, iX3 SUV 电 42 | 进口宝马: 7系 大型车 3.0T 92, X5 SUV 3.0T 72, 4系 中型车 2.0T 41, Z4 跑车 2.0T 52
25 吉利 | 吉利汽车: 帝豪 紧凑型 1.5L 8, 博越 SUV 1.5T 12, 星瑞 紧凑型 2.0T 13, 星越L SUV 2.0T 15, 缤越 SUV 1.5T 10, 几何A 紧凑型 电 15
33 奥迪 | 一汽-大众奥迪: A4L 中型车 2.0T 34, A6L 中大型 2.0T 45, Q5L SUV 2.0T 41, A3 紧凑型 1.4T 22, Q3 SUV 1.4T 28 | 进口奥迪: A8L 大型车 3.0T 88, Q7 SUV 3.0T 72, TT 跑车 2.0T 55
36 奔驰 | 北京奔驰: C级 中型车 1.5T 35, E级 中大型 2.0T 48, GLC SUV 2.0T 43, A级 紧凑型 1.3T 24, GLB SUV 1.3T 32 | 福建奔驰: V级 MPV 2.0T 50, 威霆 MPV 2.0T 32 | 进口奔驰: S级 大型车 3.0T 105, GLE SUV 2.0T 72, G级 SUV 4.0T 185
38 别克 | 上汽通用别克: 君威 中型车 1.5T 19, 君越 中大型 2.0T 22, GL8 MPV 2.0T 30, 昂科威 SUV 2.0T 22, 英朗 紧凑型 1.5L 12, 威朗 紧凑型 1.5T 13
63 日产 | 东风日产: 轩逸 紧凑型 1.6L 12, 天籁 中型车 2.0L 19, 奇骏 SUV 1.5T 20, 逍客 SUV 2.0L 15, 骐达 紧凑型 1.6L 11 | 郑州日产: 纳瓦拉 皮卡 2.5L 16
75 比亚迪 | 比亚迪: 汉EV 中大型 电 25, 秦PLUS 紧凑型 1.5L 12, 宋PLUS SUV 1.5L 16, 唐 SUV 2.0T 24, 元PLUS SUV 电 15, 海豚 小型车 电 11, 海豹 中型车 电 21
8 福特 | 长安福特: 福克斯 紧凑型 1.5L 12, 蒙迪欧 中型车 2.0T 19, 锐界 SUV 2.0T 25, 探险者 SUV 2.3T 34 | 进口福特: Mustang 跑车 2.3T 40, F-150 皮卡 3.5T 56
12 现代 | 北京现代: 伊兰特 紧凑型 1.5L 11, 途胜 SUV 1.5T 17, ix35 SUV 2.0L 14, 索纳塔 中型车 1.5T 17
13 标致 | 东风标致: 408 紧凑型 1.6T 15, 508L 中型车 1.6T 18, 4008 SUV 1.6T 19
26 奇瑞 | 奇瑞汽车: 瑞虎8 SUV 1.6T 13, 艾瑞泽5 紧凑型 1.5L 8, QQ冰淇淋 微型车 电 4, 瑞虎5x SUV 1.5L 9
40 保时捷 | 进口保时捷: Cayenne SUV 3.0T 95, Macan SUV 2.0T 58, 911 跑车 3.0T 135, Panamera 大型车 2.9T 100
47 斯柯达 | 上汽斯柯达: 明锐 紧凑型 1.4T 13, 速派 中型车 2.0T 19, 柯迪亚克 SUV 2.0T 22
49 路虎 | 奇瑞路虎: 发现运动版 SUV 2.0T 36, 揽胜极光 SUV 2.0T 40 | 进口路虎: 揽胜 SUV 3.0T 145, 卫士 SUV 2.0T 72
52 雷克萨斯 | 进口雷克萨斯: ES 中大型 2.0L 32, RX SUV 2.0T 42, NX SUV 2.0L 33, LM MPV 2.5L 120
58 马自达 | 长安马自达: 昂克赛拉 紧凑型 2.0L 13, CX-5 SUV 2.0L 18 | 一汽马自达: 阿特兹 中型车 2.5L 19
62 起亚 | 起亚: K3 紧凑型 1.5L 11, K5凯酷 中型车 1.5T 17, 智跑 SUV 2.0L 13
70 沃尔沃 | 沃尔沃亚太: S90 中大型 2.0T 42, XC60 SUV 2.0T 40, S60 中型车 2.0T 31, XC40 SUV 2.0T 28
71 雪佛兰 | 上汽通用雪佛兰: 科鲁泽 紧凑型 1.5L 10, 迈锐宝XL 中型车 1.5T 18, 探界者 SUV 1.5T 18
76 长安 | 长安汽车: 逸动 紧凑型 1.6L 9, CS75 PLUS SUV 1.5T 13, UNI-T SUV 1.5T 12, 之星 微面 1.2L 4
82 广汽传祺 | 广汽乘用车: GS4 SUV 1.5T 11, GM8 MPV 2.0T 20, 影豹 紧凑型 1.5T 11
110 五菱汽车 | 上汽通用五菱: 宏光MINIEV 微型车 电 4, 宏光S MPV 1.5L 6, 荣光 微面 1.5L 5, 星辰 SUV 1.5T 8
133 特斯拉 | 特斯拉中国: Model 3 中型车 电 27, Model Y SUV 电 31 | 进口特斯拉: Model S 中大型 电 80
169 MINI | 进口MINI: MINI 小型车 1.5T 24, MINI COUNTRYMAN SUV 2.0T 30
181 哈弗 | 长城汽车: 哈弗H6 SUV 1.5T 12, 大狗 SUV 1.5T 14, 初恋 SUV 1.5T 10
279 LYNK&CO 领克 | 吉利汽车: 领克01 SUV 2.0T 18, 领克03 紧凑型 1.5T 14, 领克09 SUV 2.0T 28
284 蔚来 | 蔚来: ES6 SUV 电 40, ET5 中型车 电 32, ES8 SUV 电 50
345 理想 | 理想汽车: 理想ONE SUV 1.2T 34, L9 SUV 1.5T 46, L7 SUV 1.5T 36
275 小鹏 | 小鹏汽车: P7 中型车 电 25, G3 SUV 电 17, G9 SUV 电 33
77 长城 | 长城汽车: 炮 皮卡 2.0T 12, 风骏7 皮卡 2.0T 10
88 陆风 | 江铃控股: X7 SUV 1.5T 11
`

/**
 * Split at single spaces, so each piece but the last has to end in one, or two names would merge.
 * A name can't contain a space itself.
 */
const OTHERS =
  '阿斯顿·马丁 阿尔法·罗密欧 阿维塔 埃安 爱驰 安凯客车 昂希诺 AC AUXUN傲旋 ' +
  '宝骏 宝腾 宝沃 北京汽车 北汽昌河 北汽幻速 北汽威旺 北汽新能源 北汽制造 奔腾 宾利 比德文 比速 宾尼法利纳 布加迪 保斐利 北汽道达 铂驰 百智新能源 ' +
  '长安欧尚 长安凯程 长安跨越 成功汽车 创维汽车 曹操汽车 ' +
  'DS 大发 大宇 大运 道奇 电动屋 东风 东风风度 东风风光 东风风行 东风风神 东风小康 东南 东风·瑞泰特 东风富康 大乘汽车 大力牛魔王 电咖 ' +
  '法拉利 菲亚特 菲斯克 福迪 福汽启腾 福田乘用车 福田 飞凡汽车 飞碟汽车 方程豹 福田欧辉 枫叶汽车 ' +
  '高合汽车 GMC 观致 光冈 广汽吉奥 广汽集团 国金汽车 国机智骏 格罗夫 国吉商用车 ' +
  '哈飞 海格 海马 汉腾汽车 悍马 红旗 红星汽车 宏远汽车 恒驰 华凯 华普 华骐 华泰 华泰新能源 黄海 华人运通 合创汽车 鸿蒙智行 恒天 华晨新日 ' +
  '几何汽车 吉利银河 极狐 极氪 极石汽车 极越 Jeep 江淮 江铃 江铃集团新能源 捷豹 捷达 捷途 金杯 金龙 金旅 九龙 巨威汽车 君马汽车 佳龙 捷尼赛思 江南汽车 钧天 ' +
  '卡尔森 卡威 凯佰赫 凯迪拉克 凯马 凯翼 开瑞 科尼赛克 克莱斯勒 卡升 康迪全球鹰 克蒂汽车 ' +
  '兰博基尼 蓝旗亚 劳伦士 劳斯莱斯 雷达汽车 雷丁 雷诺 力帆汽车 莲花汽车 猎豹汽车 林肯 凌宝汽车 铃木 零跑汽车 领途汽车 龙程汽车 路特斯 罗夫哈特 岚图汽车 LEVC 蓝电 理念 ' +
  '迈凯伦 迈莎锐 迈巴赫 玛莎拉蒂 名爵 摩根 明君汽车 牛创 ' +
  '纳智捷 哪吒汽车 南京金龙 讴歌 欧宝 欧拉 欧朗 欧联 帕加尼 朋克汽车 佩奇奥 ' +
  '启辰 启腾 骐铃汽车 前途 乔治·巴顿 清源汽车 庆铃汽车 全球鹰 青年 ' +
  '荣威 瑞驰新能源 瑞麒 RAM 睿蓝汽车 容大智造 ' +
  '赛麟 三菱 上汽大通 上喆 世爵 双环 双龙 思铭 斯巴鲁 思皓 smart SWM斯威汽车 SERES赛力斯 上汽集团 深蓝汽车 思派 陕汽通家 速达 ' +
  '泰克鲁斯·腾风 腾势 天际汽车 天马 图达 坦克 泰赫雅特 特爱 ' +
  'WEY 威麟 威马汽车 威兹曼 潍柴英致 潍柴汽车 五十铃 蔚领 问界 万象汽车 ' +
  '西雅特 现代商用 小米汽车 小虎 新凯 新特汽车 星途 星驰 鑫源 雪铁龙 西雅途 新龙马汽车 享界 ' +
  '野马汽车 一汽 一汽凌河 依维柯 银隆新能源 英菲尼迪 永源 驭胜 裕路 远程汽车 云度 云雀汽车 游侠 仰望 一汽解放轻卡 遨虎 英斯特朗 易咖智车 ' +
  '之诺 知豆 中华 中兴 众泰 智己汽车 中国重汽VGV 正道汽车 智界 重庆金康 曜岳'

const COMMERCIAL =
  '解放 东风商用车 中国重汽 陕汽重卡 福田欧曼 福田奥铃 江淮格尔发 江铃轻卡 五十铃轻卡 上汽红岩 华菱星马 三一重卡 宇通客车 金龙客车 金旅客车 ' +
  '海格客车 安凯 中通客车 北方奔驰 大运重卡 徐工汽车 跃进 时代汽车 凯马轻卡 唐骏汽车 依维柯商用 庆铃 联合卡车 南骏汽车 四川现代'

export interface Series {
  sid: number
  /** The name without its maker. */
  sname: string
  maker: string
  body: string
  engine: string
  /** Price of a new one in ten thousand yuan. */
  price: number
}
export interface Brand {
  brandId: number
  brandName: string
  series: Series[]
}

/** The last three words of a line tell body, engine and price, the rest is the name. */
function seriesOf(brandId: number, brandName: string, makers: string[]): Series[] {
  const lines = makers.flatMap((entry) => {
    const [maker = '', list = ''] = entry.split(': ')
    return list.split(', ').map((line) => ({ maker: maker.trim(), words: line.trim().split(' ') }))
  })
  return lines.map(({ maker, words }, index) => {
    const [body = '', engine = '', price = ''] = words.slice(-3)
    // A name may have spaces: `MINI COUNTRYMAN SUV 2.0T 30` leaves MINI COUNTRYMAN. That begins
    // with its brand already and stays as it is, while 3系 becomes 宝马3系.
    const name = words.slice(0, -3).join(' ')
    // "3系" says little without its brand, and lists show the series alone.
    const sname = /^[\w-]/.test(name) && !name.startsWith(brandName) ? brandName + name : name
    // Places run on across a brand's makers: 帕萨特, the first of the second maker of brand 1, has
    // index 5 and gets 100 + 5 + 1 = 106. A series put in between moves the ids of those behind
    // it. A brand has room for 99.
    return { sid: brandId * 100 + index + 1, sname, maker, body, engine, price: +price }
  })
}

const known: Brand[] = KNOWN.trim()
  .split('\n')
  .map((line) => {
    const [head = '', ...makers] = line.split(' | ')
    // A brand's name may hold a space too, as LYNK&CO 领克 does, so all that follows the id is
    // joined again.
    const [id = '', ...name] = head.trim().split(' ')
    const brandName = name.join(' ')
    return { brandId: +id, brandName, series: seriesOf(+id, brandName, makers) }
  })

/**
 * Ids go by position, so a name put in or taken out renumbers those behind it. The set keeps a
 * repeated name from getting two ids.
 */
const others: Brand[] = [...new Set(OTHERS.split(' '))].map((brandName, index) => {
  const brandId = 1000 + index
  // The blank in front completes the colon and space at which `seriesOf` splits off the maker.
  // Prices vary with the index: 10 gives 12, 23 and 8.
  const lines = ` S3 紧凑型 1.5T ${9 + (index % 7)}, X5 SUV 2.0T ${13 + (index % 11)}, E1 小型车 电 ${8 + (index % 5)}`
  return { brandId, brandName, series: seriesOf(brandId, brandName, [`${brandName}:${lines}`]) }
})

/** The catalogue of passenger cars. */
export const brands = [...known, ...others]
/** Of those that have cars in the stock. */
export const knownBrands = known

/**
 * The sids built on these ids begin at 500101, clear of the passenger cars', as the common map
 * below needs.
 */
export const commercialBrands: Brand[] = COMMERCIAL.split(' ').map((brandName, index) => {
  const brandId = 5001 + index
  return {
    brandId,
    brandName,
    series: seriesOf(brandId, brandName, [`${brandName}: 轻卡 其他 2.5T 12, 重卡 其他 9.0T 36`]),
  }
})

const VALUATION_IDS: Record<string, number> = {
  大众: 8,
  别克: 127,
  奥迪: 9,
  宝马: 3,
  本田: 26,
  丰田: 7,
  奔驰: 2,
  日产: 30,
  比亚迪: 15,
  吉利汽车: 34,
}
/** The same cars as the valuation service numbers them. */
export const valuationBrands: Brand[] = brands.map(({ brandId, brandName: name, series }) => {
  // Renamed before the lookup, because the id is listed under 吉利汽车; 吉利 would miss its 34 and get
  // 25 + 3000.
  const brandName = name === '吉利' ? '吉利汽车' : name
  // The series are copied, so the originals keep their sids: 速腾 is 101 in the main catalogue and
  // 1000101 here.
  return {
    brandId: VALUATION_IDS[brandName] ?? brandId + 3000,
    brandName,
    series: series.map((one) => ({ ...one, sid: one.sid + 1_000_000 })),
  }
})

export const lettersOf = (catalogue: Brand[]) =>
  byLetter(catalogue, ({ brandName }) => brandName).map(([letters, list]) => ({
    letters,
    dataArray: list.map(({ brandId, brandName }) => ({ brandId, brandName })),
  }))

const TRIMS = ['标准版', '舒适版', '豪华版', '尊贵版']
/**
 * Fixed when the module loads. Eight years with four trims each make 32 styles a series, within
 * the 100 ids that a sid leaves room for.
 */
const YEARS = [0, 1, 2, 3, 4, 5, 6, 8].map((back) => dayjs().year() - back)

export interface Style {
  id: number
  /** Model year, under which lists put it. */
  yname: string
  name: string
  manufacturerPrice: string
}
/**
 * A trim adds 8 percent to the price, a step back in years takes off 0.4. 速腾 (sid 101, price 15)
 * at step 2 and level 1 has the id 10100 + 2 * 4 + 1 = 10109 and costs 15 * 1.072 = 16.08万. Steps
 * count back from the current year, so an id stands for a newer model once the module is loaded in
 * a later year.
 */
export const stylesOf = ({ sid, engine, price }: Series): Style[] =>
  YEARS.flatMap((year, step) =>
    TRIMS.map((trim, level) => ({
      id: sid * 100 + step * TRIMS.length + level,
      yname: `${year}款`,
      name: `${year}款 ${engine === '电' ? '长续航' : `${engine} 自动`}${trim}`,
      manufacturerPrice: `${(price * (1 + level * 0.08 - step * 0.004)).toFixed(2)}万`,
    })),
  )

/**
 * One map serves three catalogues, so no sid may occur twice: the later entry would silently
 * replace the earlier.
 */
const series = new Map(
  [brands, commercialBrands, valuationBrands]
    .flat()
    .flatMap((brand) => brand.series.map((one) => [one.sid, { brand, one }])),
)
export const seriesById = (sid: unknown) => series.get(Number(sid))
/** A model by the id of its style, with what stands above it. */
export function styleById(id: unknown) {
  // Undoes the numbering: 10109 / 100 rounds down to 101. The styles of 101 end at 10131, so 10132
  // finds a series but no style and gives undefined.
  const found = seriesById(Math.floor(Number(id) / 100))
  const style = found && stylesOf(found.one).find((style) => style.id === Number(id))
  return found && style && { brand: found.brand, series: found.one, style }
}
