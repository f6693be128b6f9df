import { fileAddress } from '@/common/webAddress'
import { listOf } from '@/composables/formRows'

/** Addresses joined by commas; those that are none of the web are left out. */
export const webPictures = (addresses?: string | null) => listOf(addresses).filter((address) => fileAddress(address))
