import { sys } from './device'
import { bridge, native, standIn } from './native'

/** The reader for car cards that is built into a handheld device. Failures carry a text for the user. */
export interface RfidReader {
  powerUp(): Promise<void>
  /** The number of one tag in reach, without blanks. */
  read(signal: AbortSignal): Promise<string>
  stop(): Promise<void>
  powerDown(): Promise<void>
}

interface Tag {
  epc?: string | null
}

/** What each reader's plugin offers, as its maker has named it. */
export interface ChainwayPlugin {
  init(): Promise<{ code: number }>
  startScan(options: object, answer: (tags: { code: number; data?: Tag[] | null } | null) => void): Promise<unknown>
  stopScan(): Promise<{ code: number; message?: string }>
  free(): Promise<unknown>
}
export interface PanlingPlugin {
  initReader(): Promise<{ code: string }>
  StartInventorys(): Promise<{ error: string; tagDataList?: Tag[] | null }>
  closeReader(): Promise<{ message?: string }>
  oPowerDown(): Promise<{ success: boolean }>
}
export interface LanyuPlugin {
  initSyncFunc(options: { outputPower: number }): Promise<{ code: string; msg?: string }>
  inventoryRealTimeAsyncFunc(options: object): Promise<{ code: string; epcStr?: string | null; msg?: string }>
  destorySyncFunc(): Promise<unknown>
}

const NO_TAG = '未读取到信息，请离近些重新读取'
const LIMIT = 6000

const wait = (time: number) => new Promise<void>((resolve) => setTimeout(resolve, time))
const bare = (epc?: string | null) => (epc ?? '').replace(/\s/g, '')
function refuse(message?: string): never {
  throw new Error(message)
}

/** Asks until an attempt finds a tag. */
async function attempts(count: number, pause: number, signal: AbortSignal, attempt: () => Promise<string>) {
  for (let done = 0; done < count && !signal.aborted; done++) {
    if (done) await wait(pause)
    const tag = await attempt()
    if (tag) return tag
  }
  return refuse(NO_TAG)
}

const limited = (scan: Promise<string>) => Promise.race([scan, wait(LIMIT).then(() => refuse(NO_TAG))])

export const chainway = (plugin: ChainwayPlugin): RfidReader => ({
  async powerUp() {
    if ((await plugin.init()).code === -1) refuse('RFID模块加载失败')
  },
  read(signal) {
    const scan = new Promise<string>((resolve, reject) => {
      signal.addEventListener('abort', () => reject(new Error(NO_TAG)))
      const found = (answer: { code: number; data?: Tag[] | null } | null) => {
        const tags = answer?.code === 1 ? (answer.data ?? []) : []
        const tag = tags.map(({ epc }) => bare(epc)).find((epc) => epc.length > 8)
        if (tag) resolve(tag)
      }
      plugin.startScan({}, found).catch(reject)
    })
    return limited(scan).finally(() => void plugin.stopScan().catch(console.debug))
  },
  async stop() {
    const { code, message } = await plugin.stopScan()
    if (code !== 0) refuse(`error[${message}]`)
  },
  async powerDown() {
    console.debug(await plugin.free())
  },
})

export const panling = (plugin: PanlingPlugin): RfidReader => ({
  async powerUp() {
    const answer = await plugin.initReader()
    if (answer?.code !== 'MT_OK_ERR') refuse(`RFID模块加载失败[${answer?.code}]`)
  },
  async read(signal) {
    const scan = wait(1000).then(() =>
      attempts(5, 1000, signal, async () => {
        const { error, tagDataList } = await plugin.StartInventorys()
        return error === 'MT_OK_ERR' ? bare(tagDataList?.[0]?.epc) : refuse(error)
      }),
    )
    return limited(scan)
  },
  async stop() {},
  async powerDown() {
    const { message } = await plugin.closeReader()
    if (message === 'Reader closed successfully') console.debug(await plugin.oPowerDown())
  },
})

export const lanyu = (plugin: LanyuPlugin): RfidReader => ({
  async powerUp() {
    const { code, msg } = await plugin.initSyncFunc({ outputPower: 26 })
    if (code !== '0') refuse(`RFID模块加载失败[${msg}]`)
  },
  read: (signal) =>
    attempts(25, 200, signal, async () => {
      const { code, epcStr, msg } = await plugin.inventoryRealTimeAsyncFunc({})
      return code === '0' ? bare(epcStr) : refuse(msg)
    }),
  async stop() {},
  async powerDown() {
    console.debug(await plugin.destorySyncFunc())
  },
})

/** The cards that lie before the reader in a browser: each reading gives the next one. */
export const tagsInReach = ['E280 1160 6000 0209 A1B2 C3D4', 'E280 1160 6000 0209 6E71 05F8']
const inBrowser: LanyuPlugin = {
  initSyncFunc: async () => ({ code: '0' }),
  async inventoryRealTimeAsyncFunc() {
    await wait(300)
    const epcStr = tagsInReach.shift()
    if (epcStr) tagsInReach.push(epcStr)
    return { code: '0', epcStr }
  },
  destorySyncFunc: async () => 'closed',
}

/** By brand and model, as the makers write them. */
export function pluginNameOf({ brand, model }: { brand?: string; model?: string }) {
  if (brand === 'chainway') return 'DeviceModule_RFID'
  return brand === 'panling' && model === 'PDAT' ? 'UHFUntilModule' : 'LANYU-PDA-SDK'
}

async function chooseReader(): Promise<RfidReader | null> {
  if (!native) return standIn ? lanyu(inBrowser) : null
  const name = pluginNameOf(sys())
  if (!bridge?.isPluginAvailable(name)) return null
  const { registerPlugin } = await import('@capacitor/core')
  if (name === 'DeviceModule_RFID') return chainway(registerPlugin<ChainwayPlugin>(name))
  if (name === 'UHFUntilModule') return panling(registerPlugin<PanlingPlugin>(name))
  return lanyu(registerPlugin<LanyuPlugin>(name))
}

/**
 * Calls when the device's trigger is pulled, until the function that it gives is called. Its key arrives as F9,
 * or as one that has no name here; keys of a soft keyboard without a name have a code of their own.
 */
export function onTrigger(pulled: () => void) {
  function heard({ key, keyCode, repeat }: KeyboardEvent) {
    if (!repeat && (key === 'F9' || (key === 'Unidentified' && !keyCode))) pulled()
  }
  addEventListener('keydown', heard)
  return () => removeEventListener('keydown', heard)
}

let reader: Promise<RfidReader | null> | undefined
/** The reader of this device, chosen once; null when it has none. */
export const rfidReader = () => (reader ??= chooseReader())
