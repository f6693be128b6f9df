import type { Fields, KeptDocument } from '@/composables/formRows'
import { untouched } from '@/composables/lateAnswers'
import { useOpenUploads } from '@/composables/useForm'
import { config } from '@/config'
import type { ReadingRequest } from '@/pictures/reading'
import { uploadFiles } from '@/pictures/upload'

/** Documents that are photographed, read into the form and then stored. */
export function useKeptDocument(write: (fields: Fields) => void) {
  const track = useOpenUploads()
  async function take(row: KeptDocument<Fields>, record: Fields, key: string, request: ReadingRequest) {
    const free = untouched(record)
    const { readImage } = await import('@/pictures/reading')
    const reading = await readImage(request, row.market?.(record))
    if (!reading) return
    const found = reading.result && row.fill?.(reading.result, record)
    if (found === false) return
    if (found) write(free(found))
    const stored = await uploadFiles(config.baseUrlHead + (row.address ?? config.uploadCarImage), reading.filePath)
    if (stored) write({ [key]: stored.result })
  }
  return (...document: Parameters<typeof take>) => void track(take(...document))
}
