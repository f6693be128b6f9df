import type { ContractArea } from '@/api/parkingArea'

/** A contract area to choose, with its cars and places where they are counted; a full one stands out. */
export function areaRow(area: ContractArea) {
  const { areaName, carNumber, rentalsNumber } = area
  const isCounted = typeof carNumber === 'number' && typeof rentalsNumber === 'number'
  return {
    lable: areaName,
    rightLable: isCounted ? `${carNumber}/${rentalsNumber}` : null,
    rightLableColor: isCounted && carNumber >= rentalsNumber ? '#FF8C1A' : null,
    area,
  }
}
