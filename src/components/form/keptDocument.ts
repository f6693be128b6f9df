import type { Fields, KeptDocument } from '@/composables/formRows'
import { untouched } from '@/composables/lateAnswers'
import { useOpenUploads } from '@/composables/useForm'
import { config } from '@/config'
import type { ReadingRequest } from '@/pictures/reading'
import { compressImgK } from '@/pictures/shrink'
import { askPictures, uploadFiles } from '@/pictures/upload'

type Row = KeptDocument<Fields>

/** Documents that are photographed, read into the form and then stored. */
export function useKeptDocument(write: (fields: Fields) => void) {
  const track = useOpenUploads()
  async function store({ store, address = config.uploadCarImage }: Row, key: string, path: string) {
    if (store) return write((await store(path, key)) ?? {})
    const stored = await uploadFiles(config.baseUrlHead + address, path)
    if (stored) write({ [key]: stored.result })
  }
  async function take(row: Row, record: Fields, key: string, request?: ReadingRequest) {
    if (!request) {
      const [path] = await askPictures(1)
      return path && store(row, key, await compressImgK(path))
    }
    const free = untouched(record)
    const { readImage } = await import('@/pictures/reading')
    const reading = await readImage(request, row.market?.(record))
    if (!reading) return
    const found = reading.result && row.fill?.(reading.result, record)
    if (found === false) return
    if (found) write(free(found))
    await store(row, key, reading.filePath)
  }
  return (...document: Parameters<typeof take>) => void track(take(...document))
}
