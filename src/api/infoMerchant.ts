/*
 * Offers the statistics calls under `/infoMerchant`, reusing the query and answer types of
 * `infoMarket`. Several exports, such as `isInLibrary`, bear the same name in both modules, so the
 * import path decides which endpoint is asked.
 */
import { post } from '@/server/request'

import type { Answer, StatQuery } from './infoMarket'

/** Figures of the dealer, inspector or agency that is signed in; the server knows him by his session. */
const figures = <Query extends StatQuery = StatQuery>(name: string) => post<Query, Answer>(`/infoMerchant/${name}`)

export const isInLibrary = figures('isInLibrary')
export const isInVehicle = figures('isInVehicle')
export const isInOutLibrary = figures('isInOutLibrary')
/**
 * Takes the year as two texts, a start and an end, whereas `isMarketManagement` takes one number,
 * `yearTime`.
 */
export const isManagement = figures<StatQuery & { yearStartTime: string; yearEndTime: string }>('isManagement')
export const isMerchantTransfer = figures('isMerchantTransfer')
export const isOutVehicle = figures('isOutVehicle')
export const isTestingMerchant = figures('isTestingMerchant')
export const isTestingAuthMerchant = figures('isTestingAuthMerchant')
export const isKuRongMerchant = figures('isKuRongMerchant')
export const isTestingInspector = figures('isTestingInspector')
export const isTestingName = figures('isTestingName')
export const isAgencyTransfer = figures('isAgencyTransfer')
