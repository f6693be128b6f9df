import './styles/base.css'

import { createPinia } from 'pinia'
import { createApp } from 'vue'

import App from './App.vue'
import { goWindow, reLaunch } from './frame'

const app = createApp(App)
app.use(createPinia())
app.mount('#app')
void reLaunch('/pages/home/login/login')
void goWindow('/pages/common/qrCode/qrCode?id=1')
