import type { FormRow } from '@/composables/formRows'
import { powerFrom } from '@/session/power'
import { carType, emissionStandardList, fuelType, interiorColorList } from '@/shared/car/cars'
import { POINTSCONFIGLIST } from '@/shared/car/highlights'

import type { CarRecord } from './carRecord'
import { editRight } from './checks'

/** Stands above both second pages. */
export const PROMISE = '承诺：真实车源及车架号仅用于审核不展示或其他用途'

/** Everything about a car that may be told later. `fixed`: the call that follows does not carry all of it. */
export function detailRows(car: CarRecord, adds: boolean, fixed = false): FormRow<CarRecord>[] {
  const hasPast = () => car.isCarType !== '0'
  return [
    {
      kind: 'money',
      label: '评估价',
      key: 'appraisalPrice',
      hint: '请输入评估价',
      disabled: fixed,
      shown: () => powerFrom('inspector') && (adds || editRight(car, 'valuation')),
    },
    {
      kind: 'date',
      label: '交强险有效期',
      key: 'forceInsuranceDate',
      hint: '请选择日期',
      by: 'month',
      shown: hasPast,
    },
    {
      kind: 'choice',
      label: '使用性质',
      key: 'nature',
      shown: hasPast,
      options: [
        ['1', '非营运'],
        ['0', '营运'],
      ],
    },
    {
      kind: 'photos',
      label: '行驶证图片',
      key: 'drivingLicenseUrl',
      hint: '上传行驶证照片',
      tips: '行驶证照片，最多1张，建议比例4:3',
      disabled: fixed,
      shown: () => adds || powerFrom('merchan'),
    },
    { kind: 'list', label: '车身类型', key: 'carType', hint: '请选择类型', options: carType.map(({ name }) => name) },
    {
      kind: 'list',
      label: '内饰颜色',
      key: 'interiorColor',
      nameKey: 'interiorColorName',
      hint: '请选择颜色',
      options: interiorColorList.map(({ type, name }) => [type, name] as const),
    },
    {
      kind: 'list',
      label: '燃料类型',
      key: 'fuelType',
      hint: '请选择燃料类型',
      options: fuelType.map(({ name }) => name),
    },
    { kind: 'list', label: '环保标准', key: 'emissionStandard', hint: '请选择标准', options: emissionStandardList },
    { kind: 'date', label: '年审日期', key: 'validateDate', hint: '请选择日期', by: 'month', shown: hasPast },
    {
      kind: 'choice',
      label: '4S店定期保养',
      key: 'isRegularMaintenance',
      shown: hasPast,
      options: [
        ['0', '是'],
        ['1', '否'],
      ],
    },
    {
      kind: 'number',
      label: '过户次数',
      key: 'transferNum',
      hint: '请输入次数',
      unit: '次',
      places: 0,
      limit: 2,
      disabled: fixed,
      shown: hasPast,
    },
    {
      kind: 'choice',
      label: '亮点配置',
      key: 'brightPointsConfig',
      many: true,
      tips: '请核对车辆真实配置，可多选',
      disabled: fixed,
      options: POINTSCONFIGLIST.map(({ name }) => name),
    },
    {
      kind: 'longText',
      label: '车况描述',
      key: 'sellingPoint',
      limit: 200,
      hint: '请输入车况描述，200字以内。',
    },
  ]
}
