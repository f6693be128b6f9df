/** The posters of a shop. All are drawn from their data: as a thumbnail, on the page and in the picture. */
export interface Poster {
  /** From top to bottom. */
  ground: string
  ink: string
  headline: string
  line: string
  /** Width of the code, on a poster 375 wide. */
  code: number
  /** Where the texts stand: under the code, beside it, or in a band at the foot. */
  place: 'under' | 'beside' | 'foot'
  /** Phone, then address, unless told otherwise. */
  texts?: 'address first' | 'one line'
}
const poster = (
  ground: string,
  ink: string,
  headline: string,
  line: string,
  code: number,
  place: Poster['place'],
  texts?: Poster['texts'],
): Poster => ({ ground, ink, headline, line, code, place, texts })

export const POSTERS: Poster[] = [
  poster('#ff9a4a, #fd5530 60%, #d63c14', '#fff', '好车天天有', '真实车源 放心选购', 90, 'under'),
  poster('#1744e5, #2f5bea 55%, #8fb1ff', '#fff', '掌上看车', '足不出户 尽览全场', 60, 'beside'),
  poster('#e8f7f2, #b9e6d8', '#045443', '诚信经营', '车况透明 明码标价', 60, 'beside'),
  poster('#14171c, #2b3038 60%, #5c6370', '#f0c27b', '臻选名车', '每一台都经得起检验', 50, 'foot'),
  poster('#fff3e0, #ffd9a0', '#7a3c00', '金秋购车季', '优惠多多 欢迎到店', 50, 'foot'),
  poster('#d4363b, #a51d2a', '#ffe3b8', '限时特惠', '一口价 不套路', 65, 'foot', 'one line'),
  poster('#e3ecff, #b7ccff', '#10298a', '新车到店', '第一时间抢先看', 50, 'foot', 'address first'),
  poster('#3c2a63, #7048e8 70%, #b69cff', '#fff', '换车正当时', '高价收车 置换无忧', 50, 'foot'),
  poster('#f4f5f7, #d8dce2', '#1f2329', '全场真车实拍', '实时在库 扫码即看', 50, 'foot'),
]

/** Headers of promotions with several cars. */
export interface Template {
  label: string
  colour: string
  title: string
  summary: string
}
const template = (label: string, colour: string, title: string, summary: string): Template => ({
  label,
  colour,
  title,
  summary,
})
export const TEMPLATES: Template[] = [
  template('时尚现代模板', '#EBF3FA', '精品车源，持续上新', '体验优质服务 享受有车生活'),
  template('钜惠促销模版', '#D70013', '月底冲量，诚意秒杀', '月末冲量 不求利润 只求销量'),
  template('揭秘酬宾模版', '#262550', '限时秒杀，就等你来', '精品特价车 抢购手慢无'),
  template('冷色稳重模版', '#E1E2E4', '千万补贴 优惠大促', '精品特价车 抢购手慢无'),
  template('冷色稳重模版', '#FF9198', '优选二手车 爱TA就购了', '体验优质服务 享受有车生活'),
  template('夏季清凉模版', '#C8FAFF', '清凉一夏 低价来袭', '夏季送清凉 纳凉赏车惠'),
  template('中秋促销模版', '#F9573C', '月满中秋 惠动全城', '全部车源超值团购'),
  template('节日庆典模版', '#232B3B', '国庆献礼 放价嗨购', '优惠大促销 折扣降到底'),
]
/** White texts stand on dark grounds. */
export const isDark = (colour: string) => {
  const [red = 0, green = 0, blue = 0] = [1, 3, 5].map((at) => parseInt(colour.slice(at, at + 2), 16))
  return red * 0.3 + green * 0.59 + blue * 0.11 < 150
}
