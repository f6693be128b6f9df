import { dice } from '../make'
import { ARRIVALS } from '../records/arrivals'
import {
  type Brand,
  brands,
  commercialBrands,
  knownBrands,
  lettersOf,
  seriesById,
  styleById,
  stylesOf,
  valuationBrands,
} from '../records/brands'
import { type Car, cars } from '../records/cars'
import { toolCars } from '../records/toolCars'
import { type Ask, type Handler, refuse, serve } from '../serve'

const TOP = ['大众', '别克', '奥迪', '宝马', '本田', '丰田', '奔驰', '日产', '比亚迪', '吉利', '吉利汽车']
const groups = (catalogue: Brand[], { body }: Ask) =>
  lettersOf(catalogue.filter(({ brandName }) => brandName.includes(body.brandName ?? '')))
const lettersAndTop =
  (catalogue: Brand[]): Handler =>
  (ask) => ({
    letters: groups(catalogue, ask),
    top: lettersOf(catalogue.filter(({ brandName }) => TOP.includes(brandName))),
  })

/** `brandId` holds the brand's name. */
const seriesOf =
  (catalogue: Brand[]): Handler =>
  ({ body }) => {
    const brand = catalogue.find(({ brandName }) => brandName === body.brandId)
    return (brand?.series ?? []).map(({ sid, sname, maker }) => ({ name: maker, letters: maker, sname, sid }))
  }
const styles: Handler = ({ body }) => {
  const found = seriesById(body.audiId)
  return found ? stylesOf(found.one) : []
}

serve('/carAudi', {
  'POST selectByBrandId': seriesOf(brands),
  'POST getJzgSeriesByBrandId': seriesOf(valuationBrands),
})

function model(id: unknown) {
  const { series, style } = styleById(id) ?? refuse('暂无车型数据')
  const battery = series.engine === '电'
  const litres = battery ? '' : series.engine.slice(0, -1)
  return { series, style, battery, litres, intake: battery ? 'KW' : series.engine.slice(-1) }
}

serve('/carType', {
  'POST selectByAudiId': styles,
  'POST getJzgStyleBySeriesId': styles,
  'POST selectTypeDataByType': ({ body }) => {
    const { series, style, battery, litres, intake } = model(body.typeId)
    return {
      bodyStructure: series.body,
      abbreviation: '自动',
      fuelForm: battery ? '电动' : '汽油',
      environmentalProtection: battery ? '新能源' : '国VI',
      intakeForm: intake,
      displacementL: litres,
      carryPassenger: '5',
      seriesType: '1',
      fuelFormType: battery ? '3' : '1',
      intakeFormType: intake,
      newCarGuidePriceCents: parseFloat(style.manufacturerPrice),
    }
  },
})

const allSeries = knownBrands.flatMap((brand) => brand.series)
const models = allSeries.map(({ sid }) => sid)
const electricModels = allSeries.filter(({ engine }) => engine === '电').map(({ sid }) => sid)

serve('/car', {
  'POST selectBrandByLetters': (ask) => groups(brands, ask),
  'POST selectRidingByLetters': lettersAndTop(brands),
  'POST selectCommercialByLetters': lettersAndTop(commercialBrands),
  'GET selectSeriesByCommercial/:brandId': ({ params }) =>
    (commercialBrands.find(({ brandId }) => String(brandId) === params.brandId)?.series ?? []).map(
      ({ sid, sname }) => ({ seriesName: sname, seriesId: sid }),
    ),
  'POST getJzgBrandByLetters': lettersAndTop(valuationBrands),
  // One model for most cars.
  'POST getAnalysisByVin': ({ body }) => {
    if (body.vin === ARRIVALS.noModel) return []
    const vin = String(body.vin)
    const sent = toolCars.rows.find((car) => car.vin === vin)
    const isThis = ({ vin, seriesName, styleName }: Car) =>
      sent ? seriesName === sent.seriesName && styleName === sent.styleName : vin === body.vin
    const known = cars.rows.find(isThis)
    const { pick } = dice(vin)
    const chosen = body.vin === ARRIVALS.electric ? electricModels : models
    const { brand, one } = seriesById(known?.seriesId ?? pick(chosen)) ?? refuse('识别失败')
    const styles = stylesOf(one)
    const first = known ? styles.findIndex(({ id }) => String(id) === known.styleId) : 0
    return styles.slice(first, first + (body.vin === ARRIVALS.twoModels ? 2 : 1)).map(({ id, name }) => ({
      brandName: brand.brandName,
      brandId: brand.brandId,
      seriesName: one.sname,
      seriesId: one.sid,
      styleName: name,
      styleId: id,
    }))
  },
})
