import './styles/base.css'

import { native } from './phone/native'
import { ready } from './phone/storage'
import { pagesWork } from './phone/update'
import { launch, mountApp } from './startup'

void ready().then(() => {
  mountApp('#app')
  void launch().then(pagesWork)
  if (import.meta.env.VITE_SANDBOX && !native) void import('./phone/placePanel')
})
