import { computed, reactive, ref } from 'vue'

import { type Car, toOutEejectList, toOutExamineList } from '@/api/car'
import { useTicks } from '@/composables/useTicks'
import { ask, emitEvent, toast } from '@/frame'

const MOST = 10

/** Approves or rejects the leaving of several cars at once. */
export function useBatchAudit(list: { rows: Car[] }) {
  const choosing = ref(false)
  const chosen = useTicks(list, { most: MOST, full: `超出最大可批量${MOST}条数据,不可再次选择` })

  function start(on = true) {
    choosing.value = on
    chosen.clear()
  }

  async function audit(word: '驳回' | '通过') {
    const { ids } = chosen
    if (!ids.length) return toast('请选择车辆')
    await ask({
      title: `批量审核${word}`,
      text: `批量审核${word}已选${ids.length}辆车`,
      async act() {
        const reply = await (word === '通过'
          ? toOutExamineList(ids)
          : toOutEejectList(ids.map((carId) => ({ carId, rejectContent: '批量驳回' }))))
        if (!reply) return false
        start(false)
        emitEvent('refreshAction')
        if (reply.code !== 200) toast(reply.message)
      },
    })
  }

  const actions = computed(() =>
    choosing.value
      ? [
          { text: '取消', run: () => start(false) },
          { text: '驳回', run: () => audit('驳回') },
          { text: '批量通过', main: true, run: () => audit('通过') },
        ]
      : [{ text: '批量审核', main: true, run: () => start() }],
  )
  return reactive({ choosing, chosen, actions })
}
