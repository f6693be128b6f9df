import { computed } from 'vue'

import type { PartyRecord } from '@/api/invoice'
import { chooseRow } from '@/composables/asks'
import { ask } from '@/frame'

import { clearParty, fillParty, fromRecord, inUse, PARTIES, readingParty, type Side } from './parties'
import type { InvoiceRecord } from './record'

interface Options {
  /** Parties that the merchant or agency has on record. */
  records: () => readonly PartyRecord[] | undefined
  older?: () => boolean
  /** His address comes from any card, in every market. */
  anyAddress?: () => boolean
  /** The row 民族 is his. */
  hasNation?: boolean
}

/** How one party of a form is read, typed and taken from those on record. */
export function useParty(side: Side, record: InvoiceRecord, { records, older, anyAddress, hasNation }: Options) {
  const party = computed(() => readingParty(side, { older: older?.(), anyAddress: anyAddress?.(), hasNation }))
  const fill = (fields: Partial<InvoiceRecord>) => fillParty(side, record, fields)

  /** A party on record is not changed by halves. */
  async function askFirst() {
    if (await ask({ title: '提示', text: '修改备案信息前将清除已选备案信息', yes: '是', no: '否' }))
      clearParty(side, record)
  }
  return {
    party,
    word: PARTIES[side].word,
    fill,
    guard: computed(() => (party.value.recordId && record[party.value.recordId] ? askFirst : undefined)),
    async turn(kind: string) {
      if (!inUse(side, record)) Object.assign(record, { [party.value.kind]: kind })
      else if (await ask({ title: '提示', text: '修改信息前将清除已录入信息', yes: '是', no: '否' }))
        clearParty(side, record)
    },
    /** The document of a party on record says nothing of somebody else. */
    written(fields: Partial<InvoiceRecord>) {
      const { recordId, infoPath, person } = party.value
      if (!recordId && [person.name, person.number].some((field) => field in fields))
        Object.assign(record, { [infoPath]: '' })
    },
    async chooseRecord() {
      const rows = (records() ?? []).map((found) => ({
        lable: found.recordName,
        rightLable: found.idcNumber,
        found,
      }))
      const row = await chooseRow('使用备案信息', rows)
      if (row) fill(fromRecord(side, row.found))
    },
  }
}
