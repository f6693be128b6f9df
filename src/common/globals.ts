import type { App } from 'vue'

import { config } from '@/config'
import { goWindow, loading, prevPage, redirectTo, toast } from '@/frame'
import { store } from '@/store'

import { brandLogoById, dealEncodeUrl } from './addresses'
import * as cars from './cars'
import { guoLv, ifCarCode, ifCarCode02, isPhone, newCarCode, verifyFunc, verifyObject, vinRolts } from './checks'
import * as dates from './dates'
import * as money from './money'
import { handleOrderResultArr, returnOrderResult } from './orderResults'
import * as pictures from './pictures'
import * as platform from './platform'
import { btnQx, currentPower, getMarketIdGlo, power, qx, somePower } from './power'
import { readQrCode } from './scan'
import { getShareOriAppId, isSpecialShareApplet } from './share'
import { computedKuLing } from './stockAge'
import { getStorageByKeySync, setStorageByKeySync } from './storedValues'
import { testingIconFilter, testingIconFilterNew } from './testingIcons'
import * as texts from './texts'
import { buriedPointsCommon, setDailyLogMenu } from './usageLog'

type Call = (...args: never[]) => unknown

/** A helper that is fetched at its first call, so that the first load stays small. */
const onUse =
  <M, F extends Call>(load: () => Promise<M>, pick: (module: M) => F) =>
  async (...args: Parameters<F>) =>
    (await pick(await load())(...args)) as Awaited<ReturnType<F>>

const upload = () => import('./upload')
const reading = () => import('./reading')
const business = () => import('./businessCalls')
const outside = () => import('./outsideApps')

const address = (path: string) => config.baseUrlHead + path

/** What templates reach by name. Scripts import the plain functions. */
export const globals = {
  // Messages, pages and the phone.
  $toast: toast,
  $loading: loading,
  $goWindow: goWindow,
  $goNavWindow: goWindow,
  $redirectTo: redirectTo,
  $prevPage: prevPage,
  /** Every tap of the in-page tab bar passes. */
  $beforeSwitch: () => true,
  $goPhone: platform.goPhone,
  $copyFun: platform.copyFun,
  $readQrCode: readQrCode,
  $hideKeybord: platform.hideKeybord,
  $statusBarHeightRpxByPlus: platform.statusBarHeightRpx,
  $statusBarHeightRpxByMins: platform.statusBarHeightRpx,
  $showImg: pictures.showImg,
  $imgBaseUrl: pictures.imgBaseUrl,
  $getImg: pictures.getImg,
  $dealAutohomeImgUrl: pictures.dealAutohomeImgUrl,
  $store: store,
  $getStorageByKeySync: getStorageByKeySync,
  $setStorageByKeySync: setStorageByKeySync,

  // Rights.
  $qx: qx,
  $btnQx: btnQx,
  $currentPower: currentPower,
  $somePower: somePower,
  $power: power,
  $getMarketIdGlo: getMarketIdGlo,

  // Checks and texts.
  $verifyFunc: verifyFunc,
  $verifyObject: verifyObject,
  $guoLv: guoLv,
  $isPhone: isPhone,
  $ifCarCode: ifCarCode,
  $ifCarCode02: ifCarCode02,
  $newCarCode: newCarCode,
  $vinRolts: vinRolts,
  $makeUrlToHttps: texts.makeUrlToHttps,
  $getUrlParam: texts.getUrlParam,
  $greaterThanTen: texts.greaterThanTen,
  $returnValueByData: texts.returnValueByData,
  $returnClassByData: texts.returnClassByData,
  $getObjValueByKey: texts.getObjValueByKey,
  $getValueByKeyInArr: texts.getValueByKeyInArr,
  $getValueByKeyInArr02: texts.getValueByKeyInArr,
  $handleRecord: texts.handleRecord,
  $isHasSensitiveInfo: texts.isHasSensitiveInfo,
  $dealEncodeUrl: dealEncodeUrl,
  $brandLogoById: brandLogoById,

  // Times.
  $retTime: dates.retTime,
  $retYMDTime: dates.retYMDTime,
  $retYMDTimeStr: dates.retYMDTimeStr,
  $setTime: dates.setTime,
  $dateStr2Month: dates.dateStr2Month,
  $toTimeSecond: dates.toTimeSecond,
  $verifyLicenseAt: dates.verifyLicenseAt,
  $verifySFunc: dates.verifySFunc,
  $ruleToJiaoQiangByLicensedAt: dates.ruleToJiaoQiangByLicensedAt,

  // Money.
  $priceYuanToWan: money.priceYuanToWan,
  $computeProfit: money.computeProfit,
  $computeServiceChargeAmount: money.computeServiceChargeAmount,
  $getDealTypeByTransactionType: money.getDealTypeByTransactionType,
  $filterBankCode: money.filterBankCode,
  $getTotalChenben: money.getTotalChenben,

  // Cars.
  $fuelType: cars.fuelType,
  $carType: cars.carType,
  emissionStandardList: cars.emissionStandardList,
  exteriorColorList: cars.exteriorColorList,
  interiorColorList: cars.interiorColorList,
  $isTanker: cars.isTanker,
  $isTmpOut: cars.isTmpOut,
  $getImgUrlByCar: cars.getImgUrlByCar,
  $dealWithCarImgs: cars.dealWithCarImgs,
  $computedKuLing: computedKuLing,
  $testingIconFilter: testingIconFilter,
  $testingIconFilterNew: testingIconFilterNew,
  $handleOrderResultArr: handleOrderResultArr,
  $returnOrderResult: returnOrderResult,

  // Uploads and readings.
  $uploadImg: onUse(upload, (module) => module.uploadImg),
  $uploadImgAutohome: onUse(upload, (module) => module.uploadImgAutohome),
  $uploadVideo: onUse(upload, (module) => module.uploadVideo),
  $readImage: onUse(reading, (module) => module.readImage),
  $readBrandByVin: onUse(reading, (module) => module.readBrandByVin),
  $openReportByUrl: onUse(
    () => import('./reports'),
    (module) => module.openReportByUrl,
  ),

  // Calls that many areas share.
  $selectAppVersion: onUse(business, (module) => module.SelectAppVersion),
  $certificationResult: onUse(business, (module) => module.certificationResult),
  $cancelTestingOrder: onUse(business, (module) => module.cancelTestingOrder),
  $getCarInfo: onUse(business, (module) => module.getCarInfos),
  $getCarInfoByCarType: onUse(business, (module) => module.getCarInfoByCarType),
  $carGetParkingLot: onUse(business, (module) => module.carGetParkingLot),
  $carGetParkingLotByAreaId: onUse(business, (module) => module.carGetParkingLotByAreaId),
  $getIndicatorsLots: onUse(business, (module) => module.getIndicatorsLots),
  $setDailyLogMenu: setDailyLogMenu,
  $buriedPointsCommon: buriedPointsCommon,

  // Apps outside.
  $getShareOriAppId: getShareOriAppId,
  $isSpecialShareApplet: isSpecialShareApplet,
  $naviDafengCheApp: onUse(outside, (module) => module.naviDafengCheApp),
  $backAuthFun: onUse(outside, (module) => module.backAuthFun),
  $iosBackAuthFun: onUse(outside, (module) => module.iosBackAuthFun),
  IOSAPPSTOREADDRESS: config.IOSAPPSTOREADDRESS,

  // Where files are sent.
  $uploadCarImage: address(config.uploadCarImage),
  $uploadTestImage: address(config.uploadTestImage),
  $uploadCustomerImage: address(config.uploadCustomerImage),
  $uploadMailtruckImage: address(config.uploadMailtruckImage),
  $uploadReadCarRegistration: address(config.uploadReadCarRegistration),
  $uploadCarBasicPhoto: address(config.uploadCarBasicPhoto),
  $uploadInvoicePreEntry: address(config.uploadInvoicePreEntry),
  $uploadRating: address(config.uploadRating),
  $uploadInspection: address(config.uploadInspection),
  $uploadUserHead: address(config.uploadUserHead),
  $uploadCarImgAndSign: address(config.uploadCarImgAndSign),
  $uploadAddBackUpsCar: address(config.uploadAddBackUpsCar),
  $uploadVideoUrl: address(config.uploadVideoUrl),
}

type Globals = typeof globals
declare module 'vue' {
  // eslint-disable-next-line @typescript-eslint/no-empty-object-type
  interface ComponentCustomProperties extends Globals {}
}

export const installGlobals = (app: App) => void Object.assign(app.config.globalProperties, globals)
