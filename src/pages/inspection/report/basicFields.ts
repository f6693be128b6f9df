/** What an inspection can ask of a car, as templates name it, and the field that holds it. */
export const BASICLIST = [
  ['车架号', 'vin'],
  ['品牌型号', 'seriesName'],
  ['车辆所在地', 'vehicleLocationCity'],
  ['车辆制造商', 'vehicleManu'],
  ['牌照号码', 'currentPlateNumber'],
  ['车辆归属地', 'vehicleOwnershipCity'],
  ['初登日期', 'licensedAt'],
  ['出厂日期', 'dateEntry'],
  ['车身颜色', 'exteriorColorName'],
  ['座椅颜色', 'seatColorName'],
  ['核定载客数', 'carryPassenger'],
  ['发动机号', 'engineNumber'],
  ['表显里程（KM）', 'mileage'],
  ['零售价', 'onlinePriceCents'],
  ['使用性质', 'natureName'],
  ['进气方式', 'airIntakeModeName'],
  ['燃料种类', 'fuelType'],
  ['变速箱', 'transmission'],
  ['驱动形式', 'driveStyle'],
  ['档位数', 'gearNumber'],
  ['环保标准', 'emissionStandard'],
  ['行驶证书', 'vinImg'],
  ['登记证书', 'registrationCertificate'],
  ['检测价格', 'goodsPrice'],
] as const

export const NATURES = [
  ['0', '营运'],
  ['1', '非营运'],
  ['2', '未上牌'],
  ['3', '租赁'],
  ['4', '租赁非营运'],
  ['5', '营转非'],
] as const
export const AIR_INTAKES = [
  ['0', '自然吸气'],
  ['1', '涡轮增压'],
  ['2', '机械增压'],
  ['3', '其他'],
] as const

/** The papers that come with a car, as templates name them. */
export const PAPERS = {
  validateDate: '年检有效期',
  forceInsuranceDate: '交强险日期',
  businessInsuranceDate: '商业险日期',
  transferNum: '过户次数',
  vesselTax: '车船税证明',
  isRegistration: '登记证书',
  isInvoice: '购车发票',
  isTaxCertificate: '购置税证书',
  isImported: '进口关单',
  isVehicleSelection: '车辆选配单',
  isVehicleTools: '随车工具',
  isMaintain: '保养手册',
}
