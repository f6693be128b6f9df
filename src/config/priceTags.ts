/** What markets have printed on their own price tags. */
interface TagTexts {
  name: string
  address?: string
  phone?: string
  slogan?: string
  /** Further lines in the head. */
  lines?: string[]
  /** Pages of the market behind further codes. */
  codes?: string[]
}
const SLOGAN = '品质二手车，放心开回家'

export const priceTags = {
  /** They print the dealer's phone, not the contact's. */
  dealerPhoneMarkets: ['d8d'],
  slogan: SLOGAN,
  texts: {
    quenta: { name: '锦江二手车市场', slogan: SLOGAN },
    silka: { name: '丝路名车广场', slogan: '诚信经营，服务到家' },
    morva: { name: '莫干名车城', slogan: '莫干名车城，看车更安心' },
    zalun: { name: '金陵二手车市场', slogan: '金陵二手车市场，一站式购车', lines: ['一车一检，明码标价'] },
    kirta: { name: '北岸二手车市场', slogan: '车况透明，价格实在' },
    lodra: { name: '罗江二手车市场' },
    vasko: { name: '梧桐名车广场', slogan: '好车不贵，一看就会' },
    venlo: {
      name: '文澜二手车市场',
      address: '滨河路66号',
      phone: '0571-88016686',
      slogan: '文澜好车，值得信赖',
    },
    torvo: { name: '钱江二手车市场', address: '浙江省杭州市滨江区江南大道588号' },
    palvo: {
      name: '石门二手车市场',
      lines: ['买车先检测，放心开回家', '可选延长质保，用车无忧'],
      codes: ['https://messenger.example.com/market/bf1'],
    },
    tesra: { name: '天山二手车市场', codes: ['tesra7market2shop4page9codex3abcd'] },
    drumo: {
      name: '鼓楼名车',
      codes: ['official', 'short-video', 'quick-video'].map((page) => `https://accounts.example.com/drumo/${page}`),
    },
    fenwa: { name: '汾湾二手车市场' },
    trebo: { name: '银滩二手车市场' },
  } satisfies Record<string, TagTexts>,
}
