import './styles/base.css'
// What shows first comes with the first file.
import './pages/start/SplashPage.vue'

import { native } from './phone/native'
import { ready } from './phone/storage'
import { launch, mountApp } from './startup'

void ready().then(() => {
  const app = mountApp('#app')
  void launch().then(async () => (await import('./globals')).installGlobals(app))
  if (import.meta.env.VITE_SANDBOX && !native) void import('./phone/placePanel')
})
