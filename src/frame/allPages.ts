import type { AreaPages } from './routes'

const areas = import.meta.glob<AreaPages>('../pages/*/pages.ts', { eager: true, import: 'default' })

export default Object.assign({}, ...Object.values(areas)) as AreaPages
