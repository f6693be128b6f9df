import type { AreaPages } from '@/frame/routes'

const olderList = () => import('./list/OlderList.vue')
const reportDone = () => import('./reports/ReportDone.vue')
const moveForm = () => import('./moving/MoveForm.vue')

export default {
  '/pages/carAdmin/addCarHouse/addCarFirst/addCarFirst': {
    title: '新增车辆',
    load: () => import('./olderAdd/AddCarFirst.vue'),
  },
  '/pages/carAdmin/addCarHouse/addCarEnd/addCarEnd': {
    title: '新增车辆',
    load: () => import('./olderAdd/AddCarEnd.vue'),
  },
  '/pages/carAdmin/carList/carList': { title: '车辆管理', pullDown: true, load: olderList },
  '/pages/carAdmin/carList/carListZaiKu': { title: '在库车辆', pullDown: true, load: olderList },
  '/pages/carAdmin/carList/carListDaiRuKu': { title: '待入库', pullDown: true, load: olderList },
  '/pages/carAdmin/carList/carListDaiChuKu': { title: '待出库', pullDown: true, load: olderList },
  '/pages/carAdmin/carList/carListYiChuKu': { title: '已出库', pullDown: true, load: olderList },
  '/pages/carAdmin/bindIc/bindIc': { title: '车辆绑定', load: () => import('./binding/BindIc.vue') },
  '/pages/carAdmin/carInfo/carInfo': { title: '车辆详情', load: () => import('./detail/OlderCarInfo.vue') },
  '/pages/carAdmin/addCars/addCarOnePage/addCarOnePage': {
    title: '新增车辆',
    load: () => import('./add/AddCar.vue'),
  },
  '/pages/carAdmin/addCars/addCarTwoPage/addCarTwoPage': {
    title: '新增车辆',
    load: () => import('./add/AddCarDetails.vue'),
  },
  '/pages/carAdmin/carAction/carList/carList': {
    title: '车辆管理',
    pullDown: true,
    load: () => import('./list/CarListTab.vue'),
  },
  '/pages/carAdmin/carAction/screenPage/screenPage': {
    title: '更多筛选',
    load: () => import('./list/MoreFilters.vue'),
  },
  '/pages/carAdmin/carAction/carInfo/carInfo': {
    title: '车辆详情',
    bar: 'own',
    load: () => import('./detail/CarInfo.vue'),
  },
  '/pages/carAdmin/carAction/carInfo/carInfoTu': { title: '车辆详情', load: () => import('./detail/SlimCarInfo.vue') },
  '/pages/carAdmin/updateCars/updataCarOnePage/updataCarOnePage': {
    title: '编辑车辆',
    load: () => import('./edit/EditCar.vue'),
  },
  '/pages/carAdmin/updateCars/updataCarTwoPage/updataCarTwoPage': {
    title: '编辑车辆',
    load: () => import('./edit/EditCarDetails.vue'),
  },
  '/pages/carAdmin/carAction/carImgList/imgList/imgList': {
    title: '全部图片',
    load: () => import('./photos/AllPhotos.vue'),
  },
  '/pages/carAdmin/carAction/carImgList/imgListDetail/imgListDetail': {
    title: '全部图片',
    text: 'white',
    load: () => import('./photos/PhotoDetail.vue'),
  },
  '/pages/carAdmin/carFivePge/guanli/guanli': {
    title: '车辆管理',
    pullDown: true,
    load: () => import('./list/Management.vue'),
  },
  '/pages/carAdmin/carAction/complate/complate': { title: '自助换牌', load: () => import('./edit/ChangePlate.vue') },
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
    load: () => import('./photos/StandardPhotos.vue'),
  },
  '/pages/carAdmin/bindIc/band_testingIc': { title: '车辆绑定', load: () => import('./binding/BindTestingIc.vue') },
  '/pages/carAdmin/carAction/carLogsPage/carLogsPage': {
    title: '车辆日志',
    load: () => import('./log/CarLog.vue'),
  },
  '/pages/carAdmin/carAction/carRecycleBinPage/carInfoPageRecycleBin': {
    title: '车辆详情',
    load: () => import('./detail/RecycledCarInfo.vue'),
  },
  '/pages/carAdmin/carAction/carRecycleBinPage/carRecycleBinListPage': {
    title: '回收站',
    pullDown: true,
    load: () => import('./list/RecycleBin.vue'),
  },
  '/pages/carAdmin/carAction/get268VReport/get268VReportSuccess': { title: '拉取268D报告', load: reportDone },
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
  '/pages/common/submitCarDone/submitCarDone': {
    title: '发车成功',
    load: () => import('./add/SubmitCarDone.vue'),
  },
  '/pages/searchCarPage/searchCarPage': {
    search: { placeholder: 'vin码后六位/品牌车型/RFID号/车牌号/车商' },
    buttons: [{}, {}, { text: '取消' }],
    noArrow: true,
    load: () => import('./list/SearchCar.vue'),
  },
} satisfies AreaPages
