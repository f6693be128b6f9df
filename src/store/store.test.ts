import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'

import { layers } from '@/frame/layers'
import { panel, resetPanel } from '@/phone/panel'

import { clearState, forgetFormerAccount, usePermissionState, useSellsystem, useService, useUser, useUserinfo } from '.'

beforeEach(() => {
  setActivePinia(createPinia())
  resetPanel()
  layers.splice(0)
  vi.stubGlobal('open', vi.fn())
})

it('leaves nothing of the former account to the next', () => {
  const { setUserInfo, setUserInfoMember, setUserInfoDealerId, setBusinessRole } = useUserinfo()
  setUserInfo({ userId: 'u', dealerId: 'd' })
  setUserInfoDealerId('')
  setUserInfoMember({ isMarketMember: '1' })
  setUserInfoMember(null)
  setBusinessRole(2)
  expect(useUserinfo().userinfo).toEqual({ userId: 'u', dealerId: 'd', isMarketMember: '1' })
  clearState()
  expect(useUserinfo().$state).toEqual({ userinfo: {}, businessInfo: { role: null } })

  useSellsystem().setJoinCompanyInfo({ ...useSellsystem().joinCompanyInfo, id: '1', balanceAcctId: 'account' })
  useService().setServiceDetailed({ isSellSystem: '1' })
  useService().setPayConfig([])
  forgetFormerAccount()
  expect(useSellsystem().joinCompanyInfo).toEqual({ id: null, companyId: null, companyName: null, auditStatus: null })
  expect(useService().$state).toMatchObject({ serviceDetailed: {}, payConfigInfo: null })
})

it('shows a market on the map, east-west coordinate first', () => {
  const { addList, goUserAddress } = useUser()
  goUserAddress(addList[0]!.marketId)
  expect(decodeURI(String(panel.asked[0]?.details))).toContain(
    `/marker?position=${addList[0]!.latitude},${addList[0]!.longitude}&name=`,
  )
})

it('explains a permission until the user has decided', async () => {
  const { requestPermissions } = usePermissionState()
  const shown = () => layers.map(({ props }) => (props as { title: string }).title)
  vi.useFakeTimers()
  const ask = async (answer: 1 | 0 | -1) => {
    layers.splice(0)
    panel.permissions.CAMERA = answer
    const outcome = await requestPermissions('CAMERA')
    await vi.advanceTimersByTimeAsync(400)
    await vi.dynamicImportSettled()
    return [outcome, shown()]
  }
  const card = '澜驭对相机权限申请说明'
  expect(await ask(0)).toEqual([0, [card]])
  expect(await ask(-1)).toEqual([-1, ['提示', card]])
  expect(await ask(-1)).toEqual([-1, ['提示']])
  panel.os = 'ios'
  expect(await ask(0)).toEqual([1, []])
  vi.useRealTimers()
})
