import type { Component } from 'vue'

import type { StatBlock } from './statBlock'

/** A block that is drawn by a component of its own. It gets `marketId` beside these properties. */
export interface OwnBlock {
  component: Component
  props?: Record<string, unknown>
}

/**
 * Every block by its name. To add one, export it from a file in `blocks/` under the name by which
 * `menus.ts` calls it; nothing else is needed. What a file exports besides must not be a block.
 */
const files = import.meta.glob<Record<string, StatBlock | OwnBlock>>('./blocks/*.ts', { eager: true })
export const blocks: Record<string, StatBlock | OwnBlock | undefined> = Object.assign({}, ...Object.values(files))
