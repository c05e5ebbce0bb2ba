import { expect, test, vi } from 'vitest'
import { goBack, replaceAll, stack } from '@/shell'
import { returnToRoom } from './liveRoom'

vi.mock(import('@/shell'), async (shell) => ({ ...await shell(), goBack: vi.fn(), replaceAll: vi.fn() }))

const page = (route: string, exposed: object) => ({ route, exposed }) as typeof stack[number]

test('goes back to the nearest page of the live room, or opens a new one', () => {
  const resetAfterLivePay = vi.fn()
  stack.push(
    page('extra/live/livePlayApp', { live_id: 7 }),
    page('extra/live/livePlay', { videoList: [{ live_id: 3 }, { live_id: '7' }], liveCurrent: 1, resetAfterLivePay }),
    page('extra/live/livePlayApp', { currentLive: { live_id: 8 }, live_id: 7 }),
    page('subcontracting/order/livePayResult', {}),
  )
  returnToRoom(7)
  expect(resetAfterLivePay).toHaveBeenCalledOnce()
  expect(goBack).toHaveBeenCalledWith(2)

  returnToRoom(9)
  expect(replaceAll).toHaveBeenCalledWith('/extra/live/livePlayApp', { live_id: 9 })
})
