import { askPermissions } from '../permissions'
import type { Push, PushMessage } from '../phone'
import { platform } from '../system'

const notices = () => import('@capacitor/local-notifications')
const service = () => import('@capacitor/push-notifications')

const messageOf = (payload: PushMessage['payload'], type: string): PushMessage =>
  ({ payload, type, aps: (payload as PushMessage | undefined)?.aps })

/** Asks for permission to show notifications, unless the user has already answered. */
const askOnce = async () => {
  const { PushNotifications } = await service()
  if ((await PushNotifications.checkPermissions()).receive !== 'prompt') return
  await (platform === 'android' ? askPermissions(['POST_NOTIFICATIONS']) : PushNotifications.requestPermissions())
}

/** Registers with the push service. Resolves to a function that returns the client id, or an empty text until the id is known. */
const register = async () => {
  const { PushNotifications } = await service()
  let clientId = ''
  await PushNotifications.addListener('registration', ({ value }) => void (clientId = value))
  // Registers even if the user refuses notifications: the app still receives messages, without showing them.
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
    // Leaves out messages with a title or text: the system shows those itself, and `onClick` reports a tap on them.
    await PushNotifications.addListener('pushNotificationReceived', ({ title, body, data }) => {
      if (!title && !body) listener(messageOf(data, 'receive'))
    })
  },

  async notify({ title, content, payload }) {
    const { LocalNotifications } = await notices()
    const id = Date.now() % 2 ** 31
    // iOS plays no sound if `sound` is missing, and its default sound if it doesn't know the name.
    await LocalNotifications.schedule({ notifications: [{ id, title, body: content, sound: 'system', extra: payload }] })
  },

  /** Removes the number on the app's icon. Uses the plug-in for local notifications, because the one for push messages fails before registration is done. */
  async clearBadge() {
    const { LocalNotifications } = await notices()
    await LocalNotifications.removeAllDeliveredNotifications()
  },
}
