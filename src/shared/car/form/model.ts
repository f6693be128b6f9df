import type { CarModel, ModelData } from '@/api/carCatalogue'

const text = (value: unknown) => (value === null || value === undefined ? '' : String(value))

export const modelFields = ({ brandName, brandId, seriesName, seriesId, styleName, styleId }: Partial<CarModel>) => ({
  brandName: text(brandName),
  brandId: text(brandId),
  seriesName: text(seriesName),
  seriesId: text(seriesId),
  styleName: text(styleName),
  styleId: text(styleId),
})

type Styled = { styleId?: string | number | null }
export const isSameModel = (one: Styled, other: Styled) =>
  !!one.styleId && String(one.styleId) === String(other.styleId)

const INTAKES: Record<string, string> = { T: '0', L: '1', KW: '2' }
/** What a model tells of every car that is one, in the words of the record. */
export const modelDataFields = (data: ModelData) => ({
  carType: data.bodyStructure ?? '',
  transmission: data.abbreviation ?? '',
  fuelType: data.fuelForm ?? '',
  emissionStandard: data.environmentalProtection ?? '',
  isTurboCharger: INTAKES[data.intakeForm ?? ''] ?? null,
  carryPassenger: data.carryPassenger ?? '',
  seriesType: data.seriesType ?? '',
  fuelFormType: data.fuelFormType ?? '',
  intakeFormType: data.intakeFormType ?? '',
  newCarGuidePriceCents: data.newCarGuidePriceCents ?? '',
})
export const modelDisplacement = ({ displacementL }: ModelData) =>
  Number(displacementL) ? Number(displacementL).toFixed(1) : ''
