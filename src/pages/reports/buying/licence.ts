import { getValueByKeyInArr } from '@/common/texts'
import { toast } from '@/frame'
import { readImage } from '@/pictures/reading'

/**
 * Lets the user photograph a vehicle licence. What could not be read comes empty, so that nothing of a former car stays;
 * without a `vehicleLicense` that is all of it. Nothing when no photo was taken or sent.
 */
export async function readLicence(marketId?: string | null) {
  const answer = await readImage({ index: 1 }, marketId)
  if (!answer) return
  const reading = answer.result ?? []
  if (!reading.length) toast('识别失败')
  const read = (key: string) => getValueByKeyInArr(reading as { key: string; value: string }[], key) || ''
  return {
    vin: read('vin'),
    licensePlate: read('currentPlateNumber'),
    engineNo: read('engineNumber'),
    brandName: read('brandNumber'),
    vehicleLicense: read('path'),
  }
}
