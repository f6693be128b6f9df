import { computed, reactive } from 'vue'

import type { Brand, CarChoice, Series, Style } from '@/api/carCatalogue'
import { useLatest } from '@/composables/useLatest'
import { loading, toast, usePage } from '@/frame'

import { type CarKind, CATALOGUES } from './catalogues'

export interface Level<Row> {
  name: string
  dataArray: Row[]
}

/** Under one heading each, in the order in which the headings first occur. */
export function grouped<Row>(rows: Row[] | undefined | null, nameOf: (row: Row) => string): Level<Row>[] {
  const groups = new Map<string, Row[]>()
  for (const row of rows ?? []) {
    const name = nameOf(row) ?? ''
    if (groups.has(name)) groups.get(name)!.push(row)
    else groups.set(name, [row])
  }
  return [...groups].map(([name, dataArray]) => ({ name, dataArray }))
}

/** In the given order, with a heading wherever it changes. */
export function inRuns<Row>(rows: Row[] | undefined | null, nameOf: (row: Row) => string): Level<Row>[] {
  const runs: Level<Row>[] = []
  for (const row of rows ?? []) {
    const name = nameOf(row) ?? ''
    if (runs[runs.length - 1]?.name === name) runs[runs.length - 1]!.dataArray.push(row)
    else runs.push({ name, dataArray: [row] })
  }
  return runs
}

const NONE = { brandName: null, brandId: null, seriesName: null, seriesId: null, styleName: null, styleId: null }

interface Settings {
  kind: () => CarKind
  /** False: a series is the end of the choice. */
  toStyles: () => boolean
  group?: typeof grouped
  /** Opens no drawer without rows; for a series without styles it shows this. */
  emptyText?: string
}

/** The way down through a catalogue: brand, series, style. Choosing a level empties those below it. */
export function useCarLevels({ kind, toStyles, group = grouped, emptyText }: Settings) {
  const page = usePage()
  const choice = reactive<Omit<CarChoice, 'brandType'>>({ ...NONE })
  const open = reactive({ series: false, styles: false })
  const series = useLatest((brand: Brand) => CATALOGUES[kind()].series(brand))
  const styles = useLatest((chosen: Series) => CATALOGUES[kind()].styles!(chosen))

  const finish = () => page.answer({ ...choice, brandType: kind() === '1' ? '2' : '1' } satisfies CarChoice)

  /** Without a brand: all of them. */
  async function takeBrand(brand?: Brand) {
    Object.assign(choice, NONE, brand && { brandName: brand.brandName, brandId: brand.brandId })
    styles.drop()
    if (!brand) return finish()
    loading()
    const reply = await series.load(brand)
    if (reply?.code === 200) open.series = emptyText === undefined || !!reply.result?.length
  }

  async function takeSeries(chosen?: Series) {
    Object.assign(choice, {
      styleName: null,
      styleId: null,
      seriesName: chosen?.sname ?? null,
      seriesId: chosen?.sid ?? null,
    })
    if (!chosen || !CATALOGUES[kind()].styles || !toStyles()) return finish()
    loading()
    const reply = await styles.load(chosen)
    if (reply?.code !== 200) return
    open.styles = emptyText === undefined || !!reply.result?.length
    if (!open.styles) toast(emptyText)
  }

  function takeStyle(style?: Style) {
    Object.assign(choice, { styleName: style?.name ?? null, styleId: style?.id ?? null })
    return finish()
  }

  return reactive({
    kind: computed(kind),
    choice,
    open,
    seriesGroups: computed(() => group(series.result, (row) => row.name)),
    styleGroups: computed(() => group(styles.result, (row) => row.yname)),
    takeBrand,
    takeSeries,
    takeStyle,
  })
}
export type CarLevelsState = ReturnType<typeof useCarLevels>
