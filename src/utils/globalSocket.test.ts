import { beforeEach, expect, it, vi } from 'vitest'
import { useStore, type SessionUser } from '@/store'

/** A connection whose events the test triggers itself. */
class FakeSocket {
  listeners: [string, (payload?: unknown) => void][] = []
  sent: unknown[][] = []
  isClosed = false
  on(name: string, listener: () => void) { this.listeners.push([name, listener]) }
  onAny() {}
  emit(...message: unknown[]) { this.sent.push(message) }
  close() { this.isClosed = true }
  hear(name: string) { this.listeners.filter(([heard]) => heard === name).forEach(([, listener]) => listener()) }
}

const mocks = vi.hoisted(() => ({ sockets: [] as FakeSocket[], unReadMsgNum: vi.fn(), playSound: vi.fn() }))
vi.mock('socket.io-client', () => ({ io: () => mocks.sockets[mocks.sockets.push(new FakeSocket()) - 1] }))
vi.mock('@/api/helpdesk', () => ({ unReadMsgNum: mocks.unReadMsgNum }))
vi.mock('@/shell/media', () => ({ playSound: mocks.playSound }))

const { GlobalSocketInstance } = await import('./globalSocket')

const connected = async (userInfo: SessionUser) => {
  useStore().saveUser(userInfo)
  const holder = GlobalSocketInstance()
  holder.initialModule()
  return { holder, socket: await holder.getSocket() as unknown as FakeSocket }
}

beforeEach(() => {
  mocks.sockets.length = 0
  mocks.unReadMsgNum.mockReset().mockResolvedValue({ state: 200, data: 3 })
  mocks.playSound.mockReset()
})

it.each([
  ['member', { memberId: 7 }, { storeId: '', userId: 7, role: 1 }],
  ['store', { memberId: 7, storeId: 12, vendorId: 5 }, { storeId: 12, userId: 5, vendorId: 5, role: 2 }],
])('sends the identity of a %s each time the socket connects', async (_identity, user, introduction) => {
  const { socket } = await connected(user)
  socket.hear('connect')
  socket.hear('connect')
  expect(socket.sent).toEqual([['connect_success', introduction], ['connect_success', introduction]])
})

it('opens one connection for a user, but none for a guest or after the logout', async () => {
  const guest = GlobalSocketInstance()
  guest.initialModule()
  expect(await guest.getSocket()).toBeNull()

  const { holder, socket } = await connected({ memberId: 7 })
  holder.initialModule()
  holder.closeSocket()
  expect(await holder.getSocket()).toBeNull()
  expect(mocks.sockets).toEqual([socket])
  expect(socket.isClosed).toBe(true)
})

it.each([[true, 1], [false, 0]])('requests the unread count once after several changes, and plays a sound if it is on: %s', async (voiceSwitch, sounds) => {
  const { socket } = await connected({ storeId: 12 })
  vi.useFakeTimers()
  useStore().shopSetting = { voiceSwitch }
  for (let reconnects = 0; reconnects < 3; reconnects += 1) socket.hear('connect')
  for (let change = 0; change < 3; change += 1) {
    socket.hear('contact_change')
    await vi.advanceTimersByTimeAsync(100)
  }
  expect(mocks.unReadMsgNum).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(200)
  vi.useRealTimers()
  expect(mocks.unReadMsgNum.mock.calls).toEqual([['store']])
  expect(mocks.playSound).toHaveBeenCalledTimes(sounds)
  expect(useStore().msgNumState).toBe(3)
})

it('keeps the newer count if an older response arrives later', async () => {
  const { holder } = await connected({ memberId: 7 })
  const answers: ((count: number) => void)[] = []
  mocks.unReadMsgNum.mockImplementation(() => new Promise((resolve) => answers.push((data) => resolve({ state: 200, data }))))
  const counts = [holder.getMsgNum(), holder.getMsgNum()]
  answers[1]!(0)
  answers[0]!(5)
  await Promise.all(counts)
  expect(useStore().msgNumState).toBe(0)

  // A response counts even if a newer request is already on its way.
  void holder.getMsgNum()
  void holder.getMsgNum()
  answers[2]!(7)
  await vi.waitFor(() => expect(useStore().msgNumState).toBe(7))
})

it('shows the same count again after another login', async () => {
  const { holder } = await connected({ memberId: 7 })
  await holder.getMsgNum()
  useStore().logout()
  await holder.getMsgNum()
  expect(useStore().msgNumState).toBe(0)
  useStore().saveUser({ memberId: 7 })
  await holder.getMsgNum()
  expect(useStore().msgNumState).toBe(3)
})
