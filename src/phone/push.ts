import { bridge, native, standIn } from './native'
import { onPhone, panel } from './panel'

interface PushUse {
  /** The name by which the push service knows this installation. */
  registered(id: string): void
  /** The route that a message carries, when it arrives and when the user taps it. */
  received(route: string): void
  tapped(route: string): void
}

const routeOf = (data: unknown) => String((data as { payload?: unknown } | undefined)?.payload ?? '')

export async function watchPush({ registered, received, tapped }: PushUse) {
  if (standIn) {
    registered(panel.pushId)
    onPhone('push', (route) => (panel.os === 'ios' ? tapped(route) : received(route)))
    return
  }
  // Left out of an Android app that was built without the push service's settings.
  if (!native || !bridge!.isPluginAvailable('PushNotifications')) return
  const { PushNotifications } = await import('@capacitor/push-notifications')
  await PushNotifications.addListener('registration', ({ value }) => registered(value))
  await PushNotifications.addListener('pushNotificationReceived', ({ data }) => received(routeOf(data)))
  await PushNotifications.addListener('pushNotificationActionPerformed', ({ notification }) =>
    tapped(routeOf(notification.data)),
  )
  if ((await PushNotifications.requestPermissions()).receive === 'granted') await PushNotifications.register()
}
