import type { AreaPages } from '@/frame/routes'

const olderList = () => import('./stock/OlderList.vue')
const moveForm = () => import('./moving/MoveForm.vue')
const reportDone = () => import('./reports/ReportDone.vue')

export default {
  '/pages/carAdmin/addCarHouse/addCarFirst/addCarFirst': {
    title: '新增车辆',
    load: () => import('./addCarHouse/AddCarFirst.vue'),
  },
  '/pages/carAdmin/addCarHouse/addCarEnd/addCarEnd': {
    title: '新增车辆',
    load: () => import('./addCarHouse/AddCarEnd.vue'),
  },
  '/pages/carAdmin/carList/carList': { title: '车辆管理', pullDown: true, load: olderList },
  '/pages/carAdmin/carList/carListZaiKu': { title: '在库车辆', pullDown: true, load: olderList },
  '/pages/carAdmin/carList/carListDaiRuKu': { title: '待入库', pullDown: true, load: olderList },
  '/pages/carAdmin/carList/carListDaiChuKu': { title: '待出库', pullDown: true, load: olderList },
  '/pages/carAdmin/carList/carListYiChuKu': { title: '已出库', pullDown: true, load: olderList },
  '/pages/carAdmin/bindIc/bindIc': { title: '车辆绑定', load: () => import('./binding/BindIc.vue') },
  '/pages/carAdmin/carInfo/carInfo': { title: '车辆详情', load: () => import('./carInfo/OlderCarInfo.vue') },
  '/pages/carAdmin/carTesting/carTesting': {
    title: '选择检测公司',
    load: () => import('./inspection/OlderCompanies.vue'),
  },
  '/pages/carAdmin/carTestingDetail/carTestingDetail': {
    title: '选择检测产品',
    load: () => import('./inspection/OlderKinds.vue'),
  },
  '/pages/carAdmin/addCars/addCarOnePage/addCarOnePage': {
    title: '新增车辆',
    load: () => import('./addCars/AddCarOnePage.vue'),
  },
  '/pages/carAdmin/addCars/addCarTwoPage/addCarTwoPage': {
    title: '新增车辆',
    load: () => import('./addCars/AddCarTwoPage.vue'),
  },
  '/pages/carAdmin/carAction/carList/carList': {
    title: '车辆管理',
    pullDown: true,
    load: () => import('./stock/CarListTab.vue'),
  },
  '/pages/carAdmin/carAction/screenPage/screenPage': {
    title: '更多筛选',
    load: () => import('./stock/MoreFilters.vue'),
  },
  '/pages/carAdmin/carAction/carInfo/carInfo': {
    title: '车辆详情',
    bar: 'own',
    load: () => import('./carInfo/CarInfo.vue'),
  },
  '/pages/carAdmin/carAction/carInfo/carInfoTu': { title: '车辆详情', load: () => import('./carInfo/CarInfoTu.vue') },
  '/pages/carAdmin/updateCars/updataCarOnePage/updataCarOnePage': {
    title: '编辑车辆',
    load: () => import('./updateCars/UpdataCarOnePage.vue'),
  },
  '/pages/carAdmin/updateCars/updataCarTwoPage/updataCarTwoPage': {
    title: '编辑车辆',
    load: () => import('./updateCars/UpdataCarTwoPage.vue'),
  },
  '/pages/carAdmin/carAction/carImgList/imgList/imgList': {
    title: '全部图片',
    load: () => import('./carAction/carImgList/ImgList.vue'),
  },
  '/pages/carAdmin/carAction/carImgList/imgListDetail/imgListDetail': {
    title: '全部图片',
    text: 'white',
    load: () => import('./carAction/carImgList/ImgListDetail.vue'),
  },
  '/pages/carAdmin/carFivePge/guanli/guanli': {
    title: '车辆管理',
    pullDown: true,
    load: () => import('./stock/Management.vue'),
  },
  '/pages/carAdmin/carAction/carTesting/carTesting': {
    title: '检测商品',
    load: () => import('./inspection/CarTesting.vue'),
  },
  '/pages/carAdmin/carAction/memberTesting/memberTesting': {
    title: '检测商品',
    load: () => import('./inspection/MemberTesting.vue'),
  },
  '/pages/carAdmin/carAction/complate/complate': { title: '自助换牌', load: () => import('./records/ChangePlate.vue') },
  '/pages/carAdmin/carAction/uploadReport/uploadReport': {
    title: '上传检测报告',
    load: () => import('./reports/UploadReport.vue'),
  },
  '/pages/carAdmin/carAction/get268VReport/get268VReport': {
    title: '拉取268D报告',
    load: () => import('./reports/PullReport.vue'),
  },
  '/pages/carAdmin/carAction/imageCollection/imageCollection': {
    title: '图片采集',
    load: () => import('./carAction/imageCollection/ImageCollection.vue'),
  },
  '/pages/carAdmin/addSpecialCar/addSpecialCar': { title: '新增特殊车' },
  '/pages/carAdmin/bindIc/band_testingIc': { title: '车辆绑定', load: () => import('./binding/BindTestingIc.vue') },
  '/pages/carAdmin/carAction/carLogsPage/carLogsPage': {
    title: '车辆日志',
    load: () => import('./records/CarLog.vue'),
  },
  '/pages/carAdmin/carAction/carRecycleBinPage/carInfoPageRecycleBin': {
    title: '车辆详情',
    load: () => import('./carInfo/CarInfoPageRecycleBin.vue'),
  },
  '/pages/carAdmin/carAction/carRecycleBinPage/carRecycleBinListPage': {
    title: '回收站',
    pullDown: true,
    load: () => import('./stock/RecycleBin.vue'),
  },
  '/pages/carAdmin/carAction/get268VReport/get268VReportSuccess': { title: '拉取268D报告', load: reportDone },
  '/pages/carAdmin/carAction/upAutohomePage/upAutohomePage': {
    title: '上架之家',
    load: () => import('./portal/PublishCar.vue'),
  },
  '/pages/carAdmin/carAction/uploadPullReport/uploadPullReport': {
    title: '检测报告',
    load: () => import('./reports/ReportMenu.vue'),
  },
  '/pages/carAdmin/carAction/uploadReport/uploadReportSuccess': { title: '上传检测报告', load: reportDone },
  '/pages/carAdmin/moveLibPage/moveLibDetail': { title: '移库申请详情', load: () => import('./moving/MoveDetail.vue') },
  '/pages/carAdmin/moveLibPage/moveLibList': {
    title: '移库申请',
    pullDown: true,
    load: () => import('./moving/MoveList.vue'),
  },
  '/pages/carAdmin/moveLibPage/moveLibPage': { title: '车辆移库', load: moveForm },
  '/pages/carAdmin/moveLibPage/moveLibPage02': { title: '新增移库申请', load: moveForm },
  '/pages/carAdmin/moveLibPage/moveLibSeCar': { title: '选择移库车辆', load: () => import('./moving/ChooseCar.vue') },
} satisfies AreaPages
