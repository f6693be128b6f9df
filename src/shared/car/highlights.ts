import type { Component } from 'vue'

import Armchair from '~icons/ph/armchair-duotone'
import ArrowsMerge from '~icons/ph/arrows-merge-duotone'
import ArrowsVertical from '~icons/ph/arrows-vertical-duotone'
import Broadcast from '~icons/ph/broadcast-duotone'
import CameraRotate from '~icons/ph/camera-rotate-duotone'
import DeviceMobile from '~icons/ph/device-mobile-duotone'
import Door from '~icons/ph/door-duotone'
import Fan from '~icons/ph/fan-duotone'
import Footprints from '~icons/ph/footprints-duotone'
import Gauge from '~icons/ph/gauge-duotone'
import HandPalm from '~icons/ph/hand-palm-duotone'
import Headlights from '~icons/ph/headlights-duotone'
import Key from '~icons/ph/key-duotone'
import LetterCircleP from '~icons/ph/letter-circle-p-duotone'
import Lightbulb from '~icons/ph/lightbulb-duotone'
import Memory from '~icons/ph/memory-duotone'
import NavigationArrow from '~icons/ph/navigation-arrow-duotone'
import Panorama from '~icons/ph/panorama-duotone'
import Power from '~icons/ph/power-duotone'
import ProjectorScreen from '~icons/ph/projector-screen-duotone'
import RoadHorizon from '~icons/ph/road-horizon-duotone'
import Seat from '~icons/ph/seat-duotone'
import Snowflake from '~icons/ph/snowflake-duotone'
import SpeakerHifi from '~icons/ph/speaker-hifi-duotone'
import Speedometer from '~icons/ph/speedometer-duotone'
import Suitcase from '~icons/ph/suitcase-duotone'
import Sun from '~icons/ph/sun-duotone'
import ThermometerHot from '~icons/ph/thermometer-hot-duotone'
import Tire from '~icons/ph/tire-duotone'
import VideoCamera from '~icons/ph/video-camera-duotone'
import Waves from '~icons/ph/waves-duotone'
import Wind from '~icons/ph/wind-duotone'

/** Equipment worth naming, each with its sign. */
const SIGNS: Record<string, Component> = {
  全景天窗: Panorama,
  电动天窗: Sun,
  真皮座椅: Armchair,
  座椅加热: ThermometerHot,
  座椅通风: Wind,
  座椅按摩: Waves,
  座椅记忆: Memory,
  电动座椅: Seat,
  无钥匙进入: Key,
  无钥匙启动: Power,
  远程启动: Broadcast,
  电动后备厢: Suitcase,
  感应后备厢: Footprints,
  电动吸合门: Door,
  定速巡航: Speedometer,
  自适应巡航: Gauge,
  车道偏离预警系统: RoadHorizon,
  并线辅助: ArrowsMerge,
  主动刹车: HandPalm,
  自动泊车: LetterCircleP,
  倒车影像: VideoCamera,
  '360度全景影像': CameraRotate,
  HUD抬头数字展示: ProjectorScreen,
  LED大灯: Headlights,
  自适应远近光: Lightbulb,
  自动空调: Snowflake,
  后排独立空调: Fan,
  空气悬架: ArrowsVertical,
  四驱: Tire,
  车载导航: NavigationArrow,
  手机互联: DeviceMobile,
  品牌音响: SpeakerHifi,
}
export const POINTSCONFIGLIST = Object.entries(SIGNS).map(([name, img]) => ({ name, img }))

/** The features whose names changed over the years, as the table has them now. */
const RENAMED: Record<string, string> = {
  自适应远光灯: '自适应远近光',
  电动后备箱: '电动后备厢',
  感应后备箱: '感应后备厢',
  HUD抬头数字显示: 'HUD抬头数字展示',
}
const LONG_NAMES = ['HUD抬头数字展示', 'HUD抬头数字显示', '360度全景影像', '车道偏离预警系统']
/** The highlights of a car under the names that forms offer. */
export const presentNames = (names?: string | null) =>
  [...new Set((names ?? '').split(',').map((name) => RENAMED[name] ?? name))].join()
/** The highlights of a car, those with long names last. */
export function brightPointsConfigToArr(names?: string | null) {
  const list = names ? names.split(',') : []
  for (const name of LONG_NAMES) if (list.includes(name)) list.push(...list.splice(list.indexOf(name), 1))
  return list
}
/** The sign of a highlight; unknown ones have none. */
export const brightPointsConfigImg = (name: string): Component | undefined => SIGNS[RENAMED[name] ?? name]
