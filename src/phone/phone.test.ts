import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'

import { openApp } from './apps'
import { download, ownAddress, readFile } from './files'
import { openLink } from './links'
import { panel, resetPanel } from './panel'
import { readQrCode, scanCode } from './scanner'
import { secureStore } from './secureStore'
import { digestOf } from './update'

describe('in a browser', () => {
  beforeEach(resetPanel)
  afterEach(() => void vi.restoreAllMocks())

  test('a prepared answer is used once, and what was asked is noted', async () => {
    panel.next.scan = 'E2801160'
    expect(await scanCode()).toBe('E2801160')
    expect(panel.next.scan).toBeUndefined()
    expect(panel.asked).toEqual([{ service: 'scan', details: undefined }])
  })

  test('a scanned code with half a character is refused', async () => {
    const done = vi.fn()
    panel.next.scan = 'A\ud83d'
    expect(await readQrCode(done)).toBeUndefined()
    expect(done).not.toHaveBeenCalled()
  })

  test('an address that could run as the app is not opened', async () => {
    const opened = vi.spyOn(window, 'open').mockReturnValue(null)
    vi.spyOn(console, 'error').mockImplementation(() => {})
    await openLink('javascript:alert(1)')
    expect(opened).not.toHaveBeenCalled()
    await expect(openApp(' javascript:alert(1)')).rejects.toThrow()
    await openLink('https://example.com')
    expect(opened).toHaveBeenCalledOnce()
  })

  test('passwords stay out of the browser storage', async () => {
    await secureStore.set('market', 'Secret1')
    expect(await secureStore.get('market')).toBe('Secret1')
    expect(JSON.stringify({ ...localStorage })).not.toContain('Secret1')
  })

  test('a download tells its progress and keeps the name; another status gives no file', async () => {
    URL.createObjectURL = () => 'data:text/plain,abc'
    const answer = vi
      .spyOn(window, 'fetch')
      .mockResolvedValueOnce(new Response('abc', { headers: { 'Content-Length': '3' } }))
    const progress = vi.fn()
    const { path } = await download('/host/app/update.apk?v=2', progress)
    expect(progress).toHaveBeenLastCalledWith(3, 3)
    answer.mockRestore()
    expect((await readFile(path)).name).toBe('update.apk')
    expect(await digestOf(path)).toMatch(/^ba7816bf8f01cfea/)

    vi.spyOn(window, 'fetch').mockResolvedValueOnce(new Response('none', { status: 404 }))
    expect(await download('/none')).toEqual({ status: 404, path: '' })
  })
})

describe('on a phone', () => {
  beforeEach(() => {
    vi.resetModules()
    vi.stubGlobal('Capacitor', { isNativePlatform: () => true, getPlatform: () => 'android' })
  })
  afterEach(() => void vi.unstubAllGlobals())

  test.each([
    ['https://localhost/_capacitor_file_/data/a.jpg', 'file:///data/a.jpg'],
    ['capacitor://localhost/_capacitor_file_/var/a.jpg', 'file:///var/a.jpg'],
    ['https://localhost/_capacitor_content_/media/7', 'content://media/7'],
  ])('%s is %s to a plugin', (path, own) => expect(ownAddress(path)).toBe(own))

  test('storage reads at once what the system kept, gives it every change, and the token a safer place', async () => {
    const safe = new Map<string, string>()
    const SecureStorage = {
      getItem: async (key: string) => safe.get(key) ?? null,
      setItem: async (key: string, value: string) => void safe.set(key, value),
      removeItem: async (key: string) => void safe.delete(key),
    }
    vi.doMock('@aparajita/capacitor-secure-storage', () => ({ SecureStorage }))
    const kept = new Map([['token', '"t1"']])
    const Preferences = {
      keys: async () => ({ keys: [...kept.keys()] }),
      get: async ({ key }: { key: string }) => ({ value: kept.get(key) ?? null }),
      set: async ({ key, value }: { key: string; value: string }) => void kept.set(key, value),
      remove: async ({ key }: { key: string }) => void kept.delete(key),
    }
    vi.doMock('@capacitor/preferences', () => ({ Preferences }))
    const { ready, storage } = await import('./storage')
    await ready()
    expect(storage.get('token')).toBe('t1')
    await vi.waitFor(() => expect([...safe]).toEqual([['token', '"t1"']]))
    expect(kept.get('token')).not.toContain('t1')
    await ready()
    expect(storage.get('token')).toBe('t1')
    storage.set('qx', 'market')
    storage.remove('token')
    expect([...kept]).toEqual([['qx', '"market"']])
    await vi.waitFor(() => expect(safe.size).toBe(0))
  })

  test('who comes back from the messenger by the list of apps is not waited for', async () => {
    const mini = { openMiniProgram: () => new Promise(() => {}), share: () => new Promise(() => {}) }
    vi.doMock('@capgo/capacitor-wechat', () => ({ CapacitorWechat: mini }))
    const listeners: (() => void)[] = []
    const addListener = async (_: string, heard: () => void) => {
      listeners.push(heard)
      return { remove: async () => {} }
    }
    vi.doMock('@capacitor/app', () => ({ App: { addListener } }))
    const { openMiniProgram, shareLink } = await import('./messenger')
    const calls = [
      openMiniProgram({ id: 'gh_1', path: 'pay' }),
      shareLink({ to: 'chat', title: '', summary: '', picture: '', url: 'https://a.example' }),
    ]
    await vi.waitFor(() => expect(listeners).toHaveLength(2))
    listeners.forEach((heard) => heard())
    expect(await Promise.all(calls)).toEqual(['', undefined])
  })

  test.each([
    ['granted', 1],
    ['limited', 1],
    ['prompt-with-rationale', 0],
    ['denied', -1],
  ])('a camera permission that is %s gives %i', async (camera, outcome) => {
    vi.doMock('@capacitor/camera', () => ({ Camera: { requestPermissions: async () => ({ camera }) } }))
    const { askPermission } = await import('./permissions')
    expect(await askPermission('CAMERA')).toBe(outcome)
  })
})
