/** A picture place of a car on the outside car portal. */
export interface PortalSlot {
  /** Where the portal keeps the picture, and where we do. */
  url: string
  lanUrl: string
  name: string
  index: number | null
  /** 0 the car, 1 its nameplate, 2 any other picture. */
  groupIndex: 0 | 1 | 2
  key?: 'nameplate'
  isShow?: boolean
}

const slots = (...names: string[]): PortalSlot[] =>
  names.map((name, index) => ({
    url: '',
    lanUrl: '',
    name,
    index,
    groupIndex: 0,
    ...(name === '中控台全景' && { isShow: true }),
  }))
const nameplate = (index: number): PortalSlot => ({
  url: '',
  lanUrl: '',
  name: '车铭牌照片',
  index,
  groupIndex: 1,
  key: 'nameplate',
})
const CAR = ['左前45°', '右前45°', '中控台全景', '仪表盘', '主驾驶座椅']

/** So many places must be filled. */
export const IMG_REQUIRE_LENGTH = 5
/** Further pictures are copies of this. */
export const IMG_OBG_OTHER: PortalSlot = {
  url: '',
  lanUrl: '',
  name: '其它图片',
  index: null,
  groupIndex: 2,
  isShow: true,
}
export const AUTOHOME_IMGS_CARS = slots(...CAR)
/** Of the channel "1", for quick sales. */
export const SAVE_HEART_IMGS = [...slots(...CAR).map(({ isShow: _, ...slot }) => slot), nameplate(5)]
/** Of the channel "2", for online sales. */
export const NET_IMGS = [...slots('左前45°'), nameplate(1)]
