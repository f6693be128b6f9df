import { createApp } from 'vue'

import { keepPanel, nextAnswer, panel } from './panel'
import PhonePanel from './PhonePanel.vue'

keepPanel()
const wire = window.fetch
window.fetch = (address, init) => {
  const outside = !/^(blob|data):/.test(String(address))
  if (outside && panel.network === 'none') return Promise.reject(new TypeError('no network'))
  if (outside && nextAnswer('timeOut')) return Promise.reject(new DOMException('no answer', 'TimeoutError'))
  return wire(address, init)
}
createApp(PhonePanel).mount(document.body.appendChild(document.createElement('div')))
