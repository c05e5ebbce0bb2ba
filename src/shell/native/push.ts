import { askPermissions } from '../permissions'
import type { Push, PushMessage } from '../phone'
import { platform } from '../system'

const notices = () => import('@capacitor/local-notifications')
const service = () => import('@capacitor/push-notifications')

const messageOf = (payload: PushMessage['payload'], type: string): PushMessage =>
  ({ payload, type, aps: (payload as PushMessage | undefined)?.aps })

/** Both systems show notices only to who has agreed. Who has answered isn't asked again. */
const askOnce = async () => {
  const { PushNotifications } = await service()
  if ((await PushNotifications.checkPermissions()).receive !== 'prompt') return
  await (platform === 'android' ? askPermissions(['POST_NOTIFICATIONS']) : PushNotifications.requestPermissions())
}

/** Starts the push service; gives the client id that it has given so far. */
const register = async () => {
  const { PushNotifications } = await service()
  let clientId = ''
  await PushNotifications.addListener('registration', ({ value }) => void (clientId = value))
  // However it is answered, messages for the app itself arrive.
  await askOnce().catch(() => {})
  await PushNotifications.register()
  return () => clientId
}
let registered: ReturnType<typeof register> | undefined

export const push: Push = {
  clientId: async () => (await (registered ??= register()))(),

  async onClick(listener) {
    const { PushNotifications } = await service()
    const { LocalNotifications } = await notices()
    await PushNotifications.addListener('pushNotificationActionPerformed', ({ notification }) => listener(messageOf(notification.data, 'click')))
    await LocalNotifications.addListener('localNotificationActionPerformed', ({ notification }) => listener(messageOf(notification.extra, 'click')))
  },

  async onReceive(listener) {
    const { PushNotifications } = await service()
    // One with a title is shown by the system, and waits for a tap.
    await PushNotifications.addListener('pushNotificationReceived', ({ title, body, data }) => {
      if (!title && !body) listener(messageOf(data, 'receive'))
    })
  },

  async notify({ title, content, payload }) {
    const { LocalNotifications } = await notices()
    const id = Date.now() % 2 ** 31
    // Without a sound's name iOS stays silent; for a name that it doesn't know it plays its usual sound.
    await LocalNotifications.schedule({ notifications: [{ id, title, body: content, sound: 'system', extra: payload }] })
  },

  /** The push service's own call fails until it knows this installation; a tap may have started the app. */
  async clearBadge() {
    const { LocalNotifications } = await notices()
    await LocalNotifications.removeAllDeliveredNotifications()
  },
}
