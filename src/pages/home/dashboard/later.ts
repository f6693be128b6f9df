import { defineAsyncComponent } from 'vue'

/** Stands below the fold and brings the charts: the home page shows without waiting for it. */
export const FigureTabs = defineAsyncComponent(() => import('./FigureTabs.vue'))
