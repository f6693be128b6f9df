/** Deal orders have no records yet: their pages show what one will look like. Everybody in it is invented. */
export const SAMPLE = {
  orderSn: 'JY202401150001',
  model: '大众 帕萨特 2021款 330TSI 豪华版',
  plate: '浙A8K21F',
  vin: 'LSVAM4187C2184007',
  market: '钱江二手车市场/宏达名车',
  time: '2024-01-15 10:30:00',
  price: '¥128,000',
}
export const PAYMENTS = ['2024-01-15 沈晓燕', '2024-01-16 沈晓燕', '2024-01-18 沈晓燕'].map((title, index) => ({
  title,
  text: `尾款：${[20_000, 50_000, 58_000][index]}元　收款方式：银行转账　收齐全款`,
}))
export const deletion = { title: '删除订单', yes: '确定' }
