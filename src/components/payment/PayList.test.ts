import { beforeEach, expect, test, vi } from 'vitest'
import { createApp, h, nextTick, reactive, ref } from 'vue'
import type { PayMethodRow } from '@/api/business'
import type { PayListMethods } from '@/composables/usePayment'
import { installHelpers } from '@/instance'
import { modal, toast } from '@/shell'
import PayList from './PayList.vue'

vi.mock(import('@/shell'), async (shell) => ({ ...await shell(), toast: vi.fn(), modal: vi.fn(async () => false) }))
beforeEach(() => void vi.clearAllMocks())

const balance: PayMethodRow = { payMethod: 'balance', payMethodName: '余额支付', payType: 'APP' }
const wx: PayMethodRow = { payMethod: 'wx', payMethodName: '微信支付', payType: 'APP' }

const show = (given: object) => {
  const props = reactive<object>({ payMethod: [balance, wx], hasSetPassword: true, ...given })
  const select = vi.fn()
  const list = ref<PayListMethods>()
  const box = document.createElement('div')
  const app = createApp(() => h(PayList, { ...props, ref: list, onSelect: select }))
  installHelpers(app)
  app.component('svgGroup', () => undefined).mount(box)
  return {
    select,
    change: (some: object) => nextTick(() => void Object.assign(props, some)).then(() => nextTick()),
    tap: (index: number) => box.querySelectorAll<HTMLElement>('[role=radio]')[index]!.click(),
    chosen: () => list.value!.getSelectedPayMethod()?.payMethod,
  }
}

test('selects the preselected balance once the amount to pay is known', async () => {
  const { change, chosen } = show({ current: balance })
  expect(chosen()).toBeUndefined()
  await change({ payInfo: { needPay: '50.00', balanceAvailable: 50 } })
  expect(chosen()).toBe('balance')
  expect(toast).not.toHaveBeenCalled()
})

test('keeps the previous method if the balance is too low', () => {
  const { tap, chosen, select } = show({ current: wx, payInfo: { needPay: 50.01, balanceAvailable: '50' } })
  tap(0)
  expect(toast).toHaveBeenCalledWith('您的余额不足,请选择其他支付方式！', expect.anything())
  expect(chosen()).toBe('wx')
  expect(select).not.toHaveBeenCalled()
})

test('selects the balance only after a pay password was set', async () => {
  const { change, chosen } = show({ current: balance, hasSetPassword: false, payInfo: { needPay: 1, balanceAvailable: 2 } })
  expect(modal).toHaveBeenCalledOnce()
  expect(chosen()).toBeUndefined()
  await change({ hasSetPassword: true })
  expect(chosen()).toBe('balance')
})
