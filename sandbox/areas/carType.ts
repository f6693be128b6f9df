import { dice } from '../make'
import { styleById } from '../records/brands'
import { type Ask, refuse, serve } from '../serve'

const styleOf = ({ body }: Ask) => styleById(body.id) ?? refuse('暂无该车型参数')

serve('/carType', {
  'GET getDrivingModel': () => ['前置前驱', '前置后驱', '后置后驱', '适时四驱', '全时四驱'],
  'POST selectInfoBasicById': (ask) => {
    const { series, style } = styleOf(ask)
    const battery = series.engine === '电'
    const { number, pick } = dice(`style ${style.id}`)
    const [length, width, height] = [number(4100, 5100), number(1760, 1980), number(1440, 1780)]
    const power = battery ? number(100, 300) : Math.round(parseFloat(series.engine) * 62)
    return {
      基本参数: {
        manufacturer: series.maker,
        bodySize: `${length}*${width}*${height}`,
        manufacturerPrice: style.manufacturerPrice,
        bodyStructure: series.body,
        engine: battery ? '纯电动' : `${series.engine} ${Math.round(power * 1.36)}马力 L4`,
        gearbox: battery ? '单速变速箱' : '7挡湿式双离合',
        level: `${series.body === 'SUV' ? '5门5座SUV' : '4门5座三厢车'}`,
        timetoMarket: style.yname.replace('款', '.03'),
        maxTorque: number(180, 420),
        maxSpeed: number(175, 240),
        officialAcceleration: number(5, 11, 1),
        warranty: '三年或10万公里',
        officialOilConsumption: battery ? null : number(5, 9, 1),
        oilConsumption: null,
      },
      车身: {
        length,
        width,
        height,
        wheelbase: Math.round(length * 0.58),
        frontWheelPitch: width - 270,
        rearWheelPitch: width - 280,
        minClearance: number(110, 200),
        bodyStructure: series.body === 'SUV' ? 'SUV' : '三厢车',
        doorsNum: 4,
        seatsNum: 5,
        tankVolume: battery ? null : number(45, 66),
        luggageVolume: number(380, 560),
        carQuality: number(1250, 1980),
      },
      发动机: {
        displacementL: battery ? null : parseFloat(series.engine).toFixed(1),
        cylinderForm: battery ? null : 'L4',
        cylinderBlockMaterial: battery ? null : '铝合金',
        engineModel: battery ? null : pick(['EA888', 'EA211', 'DPL', 'M20B']),
        intakeForm: series.engine.endsWith('T') ? '涡轮增压' : '自然吸气',
        compressionRatio: battery ? null : number(9.5, 12, 1),
        environmentalProtection: battery ? null : '国VI',
        boreDiameter: battery ? null : 82.5,
        maxPower: power,
        fuelForm: battery ? '纯电动' : '汽油',
        trip: battery ? null : 92.8,
        fuelGrade: battery ? null : pick(['92号', '95号']),
        fuelSupplyMode: battery ? null : '直喷',
        engineTechnology: null,
        maxPowerSpeed: battery ? null : '5000-6000',
        maxTorqueSpeed: battery ? null : '1500-4000',
        maxHorsepower: Math.round(power * 1.36),
      },
      变速箱: {
        abbreviation: battery ? '电动车单速变速箱' : '7挡湿式双离合',
        gearsNum: battery ? 1 : 7,
        gearboxType: battery ? '固定齿比变速箱' : '湿式双离合变速箱(DCT)',
      },
      底盘转向: {
        drivingMode: pick(['前置前驱', '前置四驱']),
        frontSuspensionType: '麦弗逊式独立悬挂',
        rearSuspensionType: '多连杆独立悬挂',
        assistanceType: '电动助力',
        carStructure: '承载式',
      },
      车轮制动: {
        frontBrakeType: '通风盘式',
        rearBrakeType: '盘式',
        parkingBrakeType: '电子驻车',
        frontTireSpecification: '215/55 R17',
        rearTireSpecification: '215/55 R17',
        spareTireSpecification: '非全尺寸',
      },
    }
  },
  'POST selectInfoByTypeId': (ask) => {
    const { style } = styleOf(ask)
    const { number } = dice(`equipment ${style.id}`)
    const item = (name: string) => ({ name, disptype: '1', subvalue: String(number(0, 2)), subname: '', value: null })
    return Object.entries(EQUIPMENT).map(([typeMame, names]) => ({
      typeMame,
      typeValue: names.split(' ').map(item),
    }))
  },
})

const EQUIPMENT = {
  '主/被动安全装备':
    '主/副驾驶座安全气囊 前/后排侧气囊 前/后排头部气囊 胎压监测装置 零胎压继续行驶 安全带未系提示 ISOFIX儿童座椅接口',
  '辅助/操控配置': '前/后驻车雷达 倒车视频影像 全景摄像头 定速巡航 自适应巡航 自动泊车入位 自动驻车 上坡辅助 陡坡缓降',
  '外部/防盗配置':
    '电动天窗 全景天窗 运动外观套件 铝合金轮圈 电动吸合门 感应后备厢 车顶行李架 发动机电子防盗 无钥匙启动系统',
  内部配置: '皮质方向盘 方向盘电动调节 多功能方向盘 方向盘换挡 方向盘加热 行车电脑显示屏 全液晶仪表盘 HUD抬头数字显示',
  座椅配置: '真皮座椅 运动风格座椅 主/副驾驶座电动调节 前/后排座椅加热 前/后排座椅通风 电动座椅记忆 后排座椅放倒方式',
  灯光配置: '<b>LED大灯</b> 日间行车灯 自适应远近光 自动头灯 转向辅助灯 大灯高度可调 车内氛围灯',
  '玻璃/后视镜': '前/后电动车窗 车窗防夹手功能 后视镜电动调节 后视镜加热 内/外后视镜自动防眩目 感应雨刷',
}
