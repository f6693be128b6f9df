/*
 * Offers the sources of transfers as a block drawn by its own component.
 */
import type { OwnBlock } from '../allBlocks'
import TransferSources from './TransferSources.vue'

export const transferCarSourceFlow: OwnBlock = { component: TransferSources }
