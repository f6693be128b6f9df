import { getValueByKeyInArr } from '@/common/texts'
import { readImage } from '@/pictures/reading'

/** Lets the user photograph a vehicle licence. What could not be read comes empty; nothing when there is no reading. */
export async function readLicence(marketId?: string | null) {
  const reading = (await readImage({ index: 1 }, marketId))?.result
  if (!reading?.length) return
  const read = (key: string) => getValueByKeyInArr(reading as { key: string; value: string }[], key) || ''
  return {
    vin: read('vin'),
    licensePlate: read('currentPlateNumber'),
    engineNo: read('engineNumber'),
    brandName: read('brandNumber'),
    vehicleLicense: read('path'),
  }
}
