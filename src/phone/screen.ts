import { native, standIn } from './native'
import { noted } from './panel'

/** Takes the system's splash picture away. */
export async function closeSplash() {
  if (!native) return
  const { SplashScreen } = await import('@capacitor/splash-screen')
  await SplashScreen.hide()
}

export async function turnScreen(orientation: 'portrait' | 'landscape') {
  if (standIn) noted('orientation', orientation)
  if (!native) return
  const { ScreenOrientation } = await import('@capacitor/screen-orientation')
  await ScreenOrientation.lock({ orientation })
}

/** With or without the phone's status bar. */
export async function fullScreen(full: boolean) {
  if (standIn) noted('full screen', full)
  if (!native) return
  const { StatusBar } = await import('@capacitor/status-bar')
  await (full ? StatusBar.hide() : StatusBar.show())
}

export async function statusBarText(colour: 'white' | 'black') {
  if (standIn) noted('status bar', colour)
  if (!native) return
  const { StatusBar, Style } = await import('@capacitor/status-bar')
  await StatusBar.setStyle({ style: colour === 'white' ? Style.Dark : Style.Light })
}
