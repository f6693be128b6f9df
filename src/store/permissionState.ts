import { defineStore } from 'pinia'

import { ask, layer } from '@/frame'
import { os } from '@/phone/device'
import { askPermission, openAppSettings, type Outcome, type PermissionKey } from '@/phone/permissions'

const EXPLANATIONS: Record<PermissionKey, { title: string; content: string }> = {
  WRITE_EXTERNAL_STORAGE: {
    title: '澜驭对存储空间/照片权限申请说明',
    content:
      '便于您使用该功能上传您的照片/图片/视频，用于相关资料的上传，不限于如新建车辆、我要开票、历史车况、修改头像等业务场景中读取和写入相册和文件内容。',
  },
  CAMERA: {
    title: '澜驭对相机权限申请说明',
    content:
      '便于您使用该功能拍摄相片或视频后，用于相关资料的上传，不限于如新建车辆、我要开票、历史车况、修改头像等业务场景中相机拍摄相关内容。',
  },
  ACCESS_FINE_LOCATION: {
    title: '澜驭对地理位置权限申请说明',
    content: '澜驭应用程序可以提供基于位置的服务、如显示您手机位置与相关市场的距离等功能。',
  },
  CALL_PHONE: {
    title: '澜驭拨打/管理电话权限申请说明',
    content: '便于您使用该功能联系市场负责人、车商负责人等业务场景下使用',
  },
}

export const usePermissionState = defineStore('permissionState', {
  state: () => ({
    // True: no explanation is needed before the next request.
    WRITE_EXTERNAL_STORAGE: false,
    CAMERA: false,
    CALL_PHONE: false,
    ACCESS_FINE_LOCATION: false,
  }),
  actions: {
    /**
     * Asks for a permission, with an explanation over the page while the system asks.
     * 1 granted, 0 refused this time, -1 refused for good.
     */
    async requestPermissions(key: PermissionKey): Promise<Outcome> {
      if (os() !== 'android') return 1
      const close = this[key] ? undefined : explain(key)
      const outcome = await askPermission(key).catch((error: unknown): Outcome => {
        console.error('申请权限错误：', error)
        return 1
      })
      close?.(outcome === 1)
      this[key] = outcome !== 0
      if (outcome === -1) void this.offerSettings()
      return outcome
    },
    async offerSettings() {
      if (await ask({ title: '提示', text: '操作权限已被拒绝，请手动前往设置', yes: '立即设置' }))
        await openAppSettings()
    },
  },
})

/** Shows the reason for a request, a moment after the system's own dialog; gives what takes it away. */
function explain(key: PermissionKey) {
  let end = () => {}
  const over = new Promise<void>((resolve) => (end = resolve))
  const timer = setTimeout(async () => {
    const { default: card } = await import('@/components/asked/PermissionCard.vue')
    void layer(card, { ...EXPLANATIONS[key], over })
  }, 300)
  return (granted: boolean) => {
    // Granted before it shows: the system had nothing to ask.
    if (granted) clearTimeout(timer)
    end()
  }
}
