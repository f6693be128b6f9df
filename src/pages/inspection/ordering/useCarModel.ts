import type { CarChoice, CarModel, ModelData } from '@/api/carCatalogue'
import { verifyFunc } from '@/common/checks'
import { laterInto } from '@/composables/lateAnswers'
import type { Wait } from '@/composables/useForm'
import { choose } from '@/frame'
import { isSameModel, modelDataFields, modelDisplacement, modelFields } from '@/shared/car/form/model'
import { modelDataOf } from '@/shared/car/form/useVinLookup'

type Text = string | null
/** The model of a car, and what it tells of every car that is one. */
export const NO_MODEL = {
  brandName: null as Text,
  brandId: null as Text,
  seriesName: null as Text,
  seriesId: null as Text,
  styleName: null as Text,
  styleId: null as Text,
  carType: null as Text,
  transmission: null as Text,
  fuelType: null as Text,
  emissionStandard: null as Text,
  isTurboCharger: null as Text,
  displacement: null as Text,
  newCarGuidePriceCents: null as Text,
}
type Modelled = typeof NO_MODEL

function styleOf(data: ModelData): Partial<Modelled> {
  const { carType, transmission, fuelType, emissionStandard, isTurboCharger } = modelDataFields(data)
  const price = data.newCarGuidePriceCents
  return {
    carType,
    transmission,
    fuelType,
    emissionStandard,
    isTurboCharger,
    displacement: modelDisplacement(data) || null,
    newCarGuidePriceCents: verifyFunc(price) ? null : String(price),
  }
}

/** Writes a chosen or recognised model into the car of an inspection, then what is known of it. */
export function useCarModel(car: Modelled, wait: Wait) {
  async function read() {
    const write = laterInto(car)
    const data = await modelDataOf(car)
    if (data) write(styleOf(data))
  }
  function take(model: Partial<CarModel>) {
    if (isSameModel(model, car)) return
    Object.assign(car, modelFields(model))
    void wait(read())
  }
  return {
    take,
    async choose() {
      const choice = await choose<CarChoice | null>('/pages/common/sBrandList/sBrandList', { selectType: 1 })
      if (choice) take(choice as Partial<CarModel>)
    },
    /** Of a stored car only what is missing is filled in. */
    async complete() {
      const data = await modelDataOf(car)
      const known = Object.entries(data ? styleOf(data) : {})
      Object.assign(car, Object.fromEntries(known.filter(([name]) => verifyFunc(car[name as keyof Modelled]))))
    },
  }
}
