import './styles/base.css'
// What shows first comes with the first file.
import './pages/home/tabbarTransit/SplashPage.vue'

import { native } from './phone/native'
import { ready } from './phone/storage'
import { launch, mountApp } from './startup'

void ready().then(() => {
  mountApp('#app')
  void launch()
  if (import.meta.env.VITE_SANDBOX && !native) void import('./phone/placePanel')
})
