// The outside dealer tool's own codes.

/** Of the outside. Without a code it is "16". */
export const COLORS: Record<string, string> = {
  1: '银灰色',
  2: '深灰色',
  3: '黑色',
  4: '白色',
  5: '红色',
  6: '蓝色',
  7: '咖啡色',
  9: '香槟色',
  10: '黄色',
  11: '紫色',
  12: '绿色',
  15: '橙色',
  16: '其他',
  17: '粉红色',
  18: '棕色',
  19: '冰川白',
  20: '银色',
  21: '金色',
}
/** Of the inside. */
export const INNER_COLORS: Record<string, string> = {
  1: '黑色',
  2: '米黄',
  3: '红色',
  4: '米灰',
  5: '棕色',
  6: '其他',
}
/** What the car is used for. */
export const USES: Record<string, string> = {
  w3QHRCNOOP_option_value_qsKu2emf50: '营运',
  w3QHRCNOOP_option_value_aOsF7qW0yM: '非营运',
  w3QHRCNOOP_option_value_d6wR8ze6R5: '营转非',
  w3QHRCNOOP_option_value_LB4eadZOaz: '租赁营运',
  w3QHRCNOOP_option_value_yrwnJtnCDs: '租赁非营运',
}
/** How it is built. */
export const BODIES: Record<string, string> = {
  CS48KMJ4E7_option_value_g4qULCqs40: '客车',
  CS48KMJ4E7_option_value_6bQpOZPtxR: '货车',
  CS48KMJ4E7_option_value_kOg7h3aDJ8: '三厢车',
  CS48KMJ4E7_option_value_cXcFveWQVI: '两厢车',
  CS48KMJ4E7_option_value_Ju8unONdAK: '旅行车',
  CS48KMJ4E7_option_value_ggK2gTvRtV: '皮卡',
  CS48KMJ4E7_option_value_NFs1JTfIVX: 'MPV',
  CS48KMJ4E7_option_value_q4OGfFJ36d: 'SUV',
  CS48KMJ4E7_option_value_QPa0HFsLg2: '掀背车',
  CS48KMJ4E7_option_value_UDKkP78g36: '软顶敞篷车',
  CS48KMJ4E7_option_value_Qecbi3PnRg: '硬顶敞篷车',
  CS48KMJ4E7_option_value_PT4uWfris5: '硬顶跑车',
}
/** What it runs on. */
export const FUELS: Record<string, string> = {
  tLemBzAF7n_option_value_Mfwbd4kfD4: '汽油',
  tLemBzAF7n_option_value_o8sDIAmb3V: '柴油',
  tLemBzAF7n_option_value_3S8CX4zG2T: '油电混动',
  tLemBzAF7n_option_value_E44iubGq33: '增程式',
  tLemBzAF7n_option_value_LeQD5Eeizf: '插电式混合动力',
  tLemBzAF7n_option_value_bU6RhkhG74: '纯电动',
  tLemBzAF7n_option_value_wOemPEVYTh: '氢燃料电池',
  tLemBzAF7n_option_value_OCwX5ptjk4: '汽油+48V轻混系统',
  tLemBzAF7n_option_value_s8qaqMnxRP: '油气混合',
}
/** The standard that it meets. */
export const EMISSIONS: Record<string, string> = {
  dFaWk1XCyl_option_value_E86JZJeywo: '国I',
  dFaWk1XCyl_option_value_DtsZnY7NhH: '国II',
  dFaWk1XCyl_option_value_WZaGKP5K3Y: '国III',
  dFaWk1XCyl_option_value_l8sf66FMKY: '国IV',
  dFaWk1XCyl_option_value_eXcXmGJktV: '国V',
  dFaWk1XCyl_option_value_YG82uJ6KIo: '国VI',
  dFaWk1XCyl_option_value_zn8YSKoIZK: '欧I',
  dFaWk1XCyl_option_value_86c7r7igJh: '欧II',
  dFaWk1XCyl_option_value_fa4w9pBdE3: '欧III',
  dFaWk1XCyl_option_value_KTsfgUe7b5: '欧IV',
  dFaWk1XCyl_option_value_s7AZ68eWjQ: '欧V',
  dFaWk1XCyl_option_value_eq6xtCfWRE: '欧VI',
}
/** Kinds of pictures. */
export const PICTURES = { car: 'picture_type_UYeyTWcMNN', licence: 'picture_type_EOquMsvMuS' }
