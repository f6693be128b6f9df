import { watch } from 'vue'

import { VIN_LENGTH } from '@/common/typing'
import { chooseRow } from '@/composables/asks'
import { useStillOpen } from '@/frame'

interface Settings<M> {
  vin: () => string | null | undefined
  /** Nothing when it failed and the user knows why. */
  ask: (vin: string) => Promise<M[] | null | undefined>
  label: (model: M) => string
  /** Gets the model; nothing when another VIN makes the former one void. */
  taken: (model: M | undefined) => void
}

/** The one model that a VIN stands for, chosen by the user where it may be several. */
export function useModelChoice<M>({ vin, ask, label, taken }: Settings<M>) {
  const isStillOpen = useStillOpen()
  let turn = 0
  let known: M[] = []

  async function choose() {
    const mine = turn
    const row = await chooseRow(
      '请选择品牌型号',
      known.map((model) => ({ lable: label(model), model })),
    )
    if (row && mine === turn) taken(row.model)
  }
  async function look() {
    const mine = ++turn
    known = []
    taken(undefined)
    const text = vin() ?? ''
    if (text.length !== VIN_LENGTH) return
    const models = await ask(text)
    if (mine !== turn || !isStillOpen() || !models?.length) return
    known = models
    if (models.length === 1) taken(models[0])
    else await choose()
  }
  watch(vin, look)

  return {
    /** For the same VIN once more. */
    look,
    /** A tap on the model: another choice, or another try after a failure. */
    again: () => (known.length ? choose() : look()),
  }
}
