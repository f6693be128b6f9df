/** The goods that stand on these pages until the market keeps its own. */
export const SAMPLE = {
  name: '全车精洗打蜡套餐',
  provider: '安心养护中心',
  person: '赵师傅',
  phone: '13800001234',
  market: '示例二手车市场',
  category: '洗车美容',
  price: 268,
  picture: '/host/cars/other-0.jpg',
}
const PARTS =
  '车身清洗 内饰吸尘 轮毂清洁 玻璃除油 漆面打蜡 皮革护理 空调除味 底盘冲洗 胶条养护 发动机舱清洁 后备箱整理'.split(' ')
export const ITEMS = [...PARTS, ...PARTS.map((name) => `${name}复检`)].map((name, index) => ({
  name,
  price: (8 + index * 1.5).toFixed(1),
}))
export const NOTES = '请提前一天预约，到店出示订单即可使用；套餐不可拆分，逾期请联系服务商处理。'
