import type { CarQuery } from '@/api/car'
import type { FilterGroup } from '@/components/list/FilterPage.vue'

import {
  AGE_BANDS,
  BODY_TYPES,
  FROZEN,
  MILEAGE_BANDS,
  PRICE_BANDS,
  QUOTA_STATES,
  RFID_BOUND,
  TESTING_KINDS,
  TESTING_STATES,
} from '../carCodes'

/** What every page of further filters for stock cars offers, in its order. */
export const CAR_GROUPS: FilterGroup<CarQuery>[] = [
  { title: '指标管控状态', key: 'indicatorsVerifyStatus', options: QUOTA_STATES },
  { title: '检测类型', key: 'testAssayMany', many: true, options: TESTING_KINDS },
  { title: '检测状态', key: 'testTypeMany', many: true, options: TESTING_STATES },
  { title: '冻结状态', key: 'frozenStatus', options: FROZEN },
  { title: 'RFID状态', key: 'isRfid', options: RFID_BOUND },
  { title: '车身类型', key: 'carType', options: BODY_TYPES },
  { title: '零售价', key: 'retailPrice', options: PRICE_BANDS },
  { title: '车龄', key: 'carAge', options: AGE_BANDS },
  { title: '行驶里程', key: 'mileage', options: MILEAGE_BANDS },
]
