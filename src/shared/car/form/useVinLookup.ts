import { computed, reactive, ref, watch } from 'vue'

import type { CarModel, ModelData } from '@/api/carCatalogue'
import { verifyExistenceVin } from '@/api/carEntry'
import { testBlacklistByVin } from '@/api/testing'
import { VIN_LENGTH } from '@/common/typing'
import { chooseRow } from '@/composables/asks'
import type { Wait } from '@/composables/useForm'
import { carEntry } from '@/config/carEntry'
import { ask, loading, toast, useStillOpen } from '@/frame'
import { readBrandByVin } from '@/pictures/reading'
import { merchantSide } from '@/session/power'
import { blackListWarning, refuseBlackListed } from '@/shared/car/blackList'
import { getCarInfoByCarType } from '@/shared/car/carInfo'
import { carNameFun } from '@/shared/car/carRules'

/** Asks which of the models that a VIN may stand for the car is. */
export async function chooseModel(models: CarModel[]) {
  const rows = models.map((model, index) => ({ lable: carNameFun(model), checked: !index, model }))
  return (await chooseRow('请选择识别的车型信息', rows))?.model
}

interface VinLookup {
  vin: () => string | null | undefined
  marketId: () => string | null | undefined
  /** What a stored car has; nothing is asked as long as it stays. */
  oldVin?: () => string | null | undefined
  /** The black list is asked for a stored car too. */
  testsStored?: boolean
  /** Does the market test VINs against its black list? Undefined until that is known. */
  tested?: () => boolean | undefined
  /** The code by which the black list marks what concerns this form. */
  hit?: '0' | '1'
  /** Gets the model of the VIN. Without it none is looked up. */
  found?: (model: CarModel) => void
  /** The record has a model: it is not looked up again when the form is sent. */
  hasModel?: () => unknown
  /** Their merchants hear nothing of the black list. */
  exempt?: readonly string[]
  /** How a VIN that is in stock already is told. */
  tell?: (message: string) => unknown
  /** What follows when the market lets the car pass, in place of the search for it in the stock. */
  passed?: () => unknown
  /** The form waits for answers on their way. */
  wait?: Wait
}

/**
 * What a full VIN sets off: the market's black list, the search for it in the stock, then the models that it may
 * stand for. Each market and VIN are asked for once, and answers for a former VIN are dropped.
 */
export function useVinLookup(settings: VinLookup) {
  const { hit = '0', found, exempt = carEntry.blackListSkipMarkets, tell: say = toast, wait } = settings
  const asking = ref(false)
  /** What is known of a VIN belongs to it alone, by market and VIN. */
  const listed = ref({ about: '', isBarred: false, causes: '' })
  const refusal = ref({ about: '', text: '' })
  const barred = computed(() => listed.value.about === key.value && listed.value.isBarred)
  const taken = computed(() => (refusal.value.about === key.value ? refusal.value.text : ''))
  const refuse = () => refuseBlackListed(listed.value.causes)

  const key = computed(() => {
    const [vin, marketId] = [settings.vin(), settings.marketId()]
    const known = !settings.tested || settings.tested() !== undefined
    const isNew = vin?.length === VIN_LENGTH && (settings.testsStored || vin !== settings.oldVin?.())
    return known && isNew && marketId ? `${marketId} ${vin}` : ''
  })
  const isStillOpen = useStillOpen()
  const isLate = (asked: string) => asked !== key.value || !isStillOpen()

  let work = { about: '', done: Promise.resolve() }
  /** Finds out what has no answer yet. */
  async function look(isSent = true) {
    const about = key.value
    if (!about || asking.value) return
    if (work.about !== about) work = { about, done: start(about, isSent).finally(() => (work.about = '')) }
    return work.done
  }
  wait?.again(look)
  function begin() {
    // What follows belongs to the form, which has given it up with the former VIN.
    if (settings.passed) refusal.value = { about: '', text: '' }
    void (wait ? wait(look(false)) : look(false))
  }
  watch(key, begin, { immediate: true, flush: 'sync' })

  async function start(asked: string, isSent: boolean) {
    if (settings.tested?.() && listed.value.about !== asked && !(await isFree(asked))) return
    const isKnown = refusal.value.about === asked && !refusal.value.text
    if (!barred.value && !(isKnown && (settings.hasModel?.() ?? true))) await search(asked, isSent)
  }

  /** False also while the user is asked; then his answer leads on. A black list that does not answer bars no car. */
  async function isFree(asked: string) {
    const [marketId = '', vin = ''] = asked.split(' ')
    loading()
    const reply = await testBlacklistByVin({ marketId, vin })
    if (isLate(asked)) return false
    if (reply?.code !== 200) {
      if (reply) toast(reply.message)
      return true
    }
    const isHit = reply.result?.vehicleType === hit && !(merchantSide() && exempt.includes(marketId))
    const { limitStatus = '', abnormalCauses = '' } = (isHit && reply.result) || {}
    listed.value = { about: asked, isBarred: limitStatus === '1', causes: abnormalCauses }
    if (!['0', '1'].includes(limitStatus)) return true
    void tell(asked)
    return false
  }

  async function tell(asked: string) {
    if (barred.value) return refuse()
    asking.value = true
    const goesOn = await ask({ title: '黑名单提示', text: blackListWarning(listed.value.causes) })
    asking.value = false
    if (goesOn && !isLate(asked)) await (wait ? wait(search(asked)) : search(asked))
  }

  async function search(asked: string, isSent = false) {
    if (settings.passed) {
      refusal.value = { about: asked, text: '' }
      return void (await settings.passed())
    }
    const [marketId, newVin = ''] = asked.split(' ')
    if (newVin === settings.oldVin?.()) return
    const reply = await verifyExistenceVin({ newVin, oldVin: settings.oldVin?.(), marketId })
    if (!reply || isLate(asked)) return
    refusal.value = { about: asked, text: reply.code === 200 ? '' : reply.message }
    if (reply.code !== 200) return void say(reply.message)
    if (!found || (isSent && (settings.hasModel?.() ?? true))) return
    const models = await readBrandByVin(newVin, marketId)
    if (!models || isLate(asked)) return
    if (models.length === 1) found(models[0]!)
    else void choose(asked, models)
  }

  async function choose(asked: string, models: CarModel[]) {
    const model = await chooseModel(models)
    if (model && !isLate(asked)) found?.(model)
  }

  return reactive({
    /** The market refuses the car. */
    barred,
    /** Tells why. */
    refuse,
    /** For a step that no form sends: true when the car may not go on, and the user knows why. */
    async refuses() {
      await look()
      if (barred.value) void refuse()
      return barred.value
    },
    /** The user has yet to answer its warning. */
    asking,
    /** Why the VIN is not free, in the server's words. */
    taken,
  })
}

/** What is known of a record's model. Nothing when the record has become another one meanwhile. */
export async function modelDataOf(record: { styleId?: string | number | null }): Promise<ModelData | undefined> {
  const { styleId } = record
  const data = styleId ? await getCarInfoByCarType(styleId) : undefined
  return (record.styleId === styleId && data) || undefined
}
