import { getCarInfo } from '@/api/car'
import { carTypeSelectTypeDataByType } from '@/api/carCatalogue'
import { loading } from '@/frame'
import { resultOf } from '@/server/request'

export async function getCarInfos(id: string, renewalInspectionType: string | null = null) {
  loading('正在加载...')
  return resultOf(await getCarInfo({ id, renewalInspectionType }))
}

export const getCarInfoByCarType = async (typeId: string | number) =>
  resultOf(await carTypeSelectTypeDataByType(typeId))
