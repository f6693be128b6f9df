import type { CheckGroup, CheckItem } from '@/api/testingProcess'
import { listOf } from '@/composables/formRows'

/** What the inspector says of one item. */
export interface Finding {
  isNormal: string
  /** The ticked faults. */
  faults: string[]
  photos: string[]
  remarks: string
}

export const findingOf = ({ isNormal, isResultDesc, imgUrl, remarks }: CheckItem): Finding => ({
  isNormal: isNormal || '1',
  faults: isNormal === '0' ? listOf(isResultDesc) : [],
  photos: listOf(imgUrl),
  remarks: remarks && remarks !== 'null' ? remarks : '',
})
/** The item with its finding. Texts of faults stand in the order in which they are offered. */
export const found = (item: CheckItem, { isNormal, faults, photos, remarks }: Finding): CheckItem => ({
  ...item,
  isNormal,
  isResultDesc:
    isNormal === '1'
      ? '正常'
      : listOf(item.resultDesc)
          .filter((fault) => faults.includes(fault))
          .join(),
  imgUrl: photos.join(),
  remarks,
})

/** Every item is sound until the inspector says otherwise. */
export const begun = (groups: readonly CheckGroup[]): CheckGroup[] =>
  groups.map((group) => ({
    ...group,
    dataArray: (group.dataArray ?? []).map((item) => ({ ...item, isNormal: '1', isResultDesc: '正常', imgUrl: '' })),
  }))
/** As it is stored: a sound item has neither texts nor pictures. */
export const stored = (groups: readonly CheckGroup[]): CheckGroup[] =>
  groups.map((group) => ({
    ...group,
    dataArray: (group.dataArray ?? []).map((item) =>
      item.isNormal === '1' ? { ...item, isResultDesc: null, imgUrl: null } : item,
    ),
  }))
