import { onBeforeUnmount } from 'vue'

import { hideLoading, loading, toast } from '@/frame'
import { keepFile, removeFile, saveToAlbum } from '@/phone/files'

/** The drawn poster as a file: made once for each drawing, however often it is saved and shared. */
export function useCanvasFile(canvas: () => HTMLCanvasElement) {
  let file: Promise<string> | undefined
  /** For a new drawing. */
  function forget() {
    void file?.then(removeFile, () => {})
    file = undefined
  }
  onBeforeUnmount(forget)

  async function exported() {
    const content = await new Promise<Blob | null>((resolve) => canvas().toBlob(resolve, 'image/jpeg', 0.95))
    if (!content) throw new Error('no picture')
    return keepFile(content, `${Date.now()}.jpg`)
  }

  async function use(work: (path: string) => unknown) {
    loading('正在生成图片...')
    try {
      const path = await (file ??= exported())
      hideLoading()
      await work(path)
    } catch (error) {
      console.debug(error)
      forget()
      toast('图片保存失败')
    }
  }
  return {
    forget,
    use,
    save: () =>
      use(async (path) => {
        await saveToAlbum(path)
        toast('图片保存成功')
      }),
  }
}
