import type { App } from 'vue'

import { brandLogoById, dealEncodeUrl } from './common/addresses'
import { guoLv, ifCarCode, ifCarCode02, isPhone, newCarCode, verifyFunc, verifyObject, vinRolts } from './common/checks'
import * as dates from './common/dates'
import * as money from './common/money'
import { handleOrderResultArr, returnOrderResult } from './common/orderResults'
import * as texts from './common/texts'
import { config } from './config'
import { goWindow, loading, prevPage, redirectTo, toast } from './frame'
import { copyFun } from './phone/clipboard'
import { hideKeybord, statusBarHeightRpx } from './phone/device'
import { goPhone } from './phone/dialler'
import { readQrCode } from './phone/scanner'
import * as pictures from './pictures/pictures'
import { btnQx, currentPower, getMarketIdGlo, power, qx, somePower } from './session/power'
import { getStorageByKeySync, setStorageByKeySync } from './session/storedValues'
import * as cars from './shared/car/cars'
import { computedKuLing } from './shared/car/detail/stockAge'
import { testingIconFilter, testingIconFilterNew } from './shared/inspection/testingIcons'
import { buriedPointsCommon, setDailyLogMenu } from './shared/menu/usageLog'
import { getShareOriAppId, isSpecialShareApplet } from './shared/sharing/share'
import { store } from './store'

type Call = (...args: never[]) => unknown

/** A helper that is fetched at its first call, so that the first load stays small. */
const onUse =
  <M, F extends Call>(load: () => Promise<M>, pick: (module: M) => F) =>
  async (...args: Parameters<F>) =>
    (await pick(await load())(...args)) as Awaited<ReturnType<F>>

const upload = () => import('./pictures/upload')
const reading = () => import('./pictures/reading')
const carInfo = () => import('./shared/car/carInfo')
const mayEnter = () => import('./shared/car/form/mayEnter')
const certification = () => import('./shared/inspection/certification')
const outside = () => import('./shared/outsideApps/outsideApps')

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
  $goPhone: goPhone,
  $copyFun: copyFun,
  $readQrCode: readQrCode,
  $hideKeybord: hideKeybord,
  $statusBarHeightRpxByPlus: statusBarHeightRpx,
  $statusBarHeightRpxByMins: statusBarHeightRpx,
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
    () => import('./shared/documents/openReport'),
    (module) => module.openReportByUrl,
  ),

  // Calls that many areas share.
  $selectAppVersion: onUse(
    () => import('./shared/update/updates'),
    (module) => module.SelectAppVersion,
  ),
  $certificationResult: onUse(certification, (module) => module.certificationResult),
  $cancelTestingOrder: onUse(certification, (module) => module.cancelTestingOrder),
  $getCarInfo: onUse(carInfo, (module) => module.getCarInfos),
  $getCarInfoByCarType: onUse(carInfo, (module) => module.getCarInfoByCarType),
  $carGetParkingLot: onUse(mayEnter, (module) => module.carGetParkingLot),
  $carGetParkingLotByAreaId: onUse(mayEnter, (module) => module.carGetParkingLotByAreaId),
  $getIndicatorsLots: onUse(mayEnter, (module) => module.getIndicatorsLots),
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
