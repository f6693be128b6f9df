import { get, post } from '@/server/request'
import { me } from '@/session/me'

import type { PictureReceipt } from './mailtruck'

/** One thing that an inspector looks at, with what he has found. */
export interface CheckItem {
  secondaryClassificationName: string
  /** The faults that can be ticked, joined by commas. */
  resultDesc?: string | null
  /** "1" normal, "0" faulty. */
  isNormal?: string
  /** The ticked faults. */
  isResultDesc?: string | null
  imgUrl?: string | null
  remarks?: string | null
}
export interface CheckGroup {
  topCategoryName: string
  dataArray: CheckItem[] | null
}
const template = post<{ marketId: string | null; testAssay: string }, CheckGroup[] | null>(
  '/app/testingProcess/truckApp',
)
/** What an inspection of a kind looks at in this market. */
export const getTestingProject = (marketId: string, testAssay: string) =>
  template({ marketId: marketId || null, testAssay })

export interface PhotoSlot {
  secondaryClassificationName: string
  imgUrl?: string | null
}
const slots = post<{ marketId: string; testAssay: string }, PhotoSlot[] | null>('/app/testingProcess/photosApp')
export const photosApp = (marketId: string, testAssay: string) => slots({ marketId, testAssay })

const inspectors = post<{ marketId: string | null }, { fullName: string }[] | null>('/app/testingProcess/fullNameApp')
/** Of the user's market. */
export const getFullNameList = () => inspectors({ marketId: me.marketId })

interface Step {
  marketId: string
  orderSn: string
}
export const saveCarBasicPhoto = post<Step & { carId: string; basicImageList: PhotoSlot[] }>(
  '/app/testingProcess/saveCarBasicPhoto',
)
export const saveAppearanceInspection = post<Step & { mailtruckTemplateList: CheckGroup[] }>(
  '/app/testingProcess/saveAppearanceInspection',
)

/** A text that the report asks for, with those that are ready to be taken. */
export interface Description {
  testDispose: string
  describe?: string | null
  MailtruckReportConfigList?: { textDescription: string }[] | null
}
export const getDetectionResult = get<Description[] | null, [marketId: string]>(
  '/app/testingProcess/getDetectionResult',
)

/** The service takes an id as a number where it can be one. Others would become another car's. */
const asNumber = (id: string) => (String(Number(id)) === id && Number.isSafeInteger(Number(id)) ? Number(id) : id)

interface Finish extends Step {
  carId: string
  /** "0": none found. */
  noSeriousAccident: string
  noBurningAccident: string
  noBubbleAccident: string
  describeList: Description[]
  pictureReceipts: PictureReceipt[]
}
const finish = post<object>('/app/testingProcess/saveDetectionResult')
export const saveDetectionResult = ({ carId, pictureReceipts, ...result }: Finish) =>
  finish({ ...result, carId: asNumber(carId), pictureReceipts: pictureReceipts.length ? pictureReceipts : null })
