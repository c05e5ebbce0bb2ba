import { expect, it, vi } from 'vitest'
import { createApp, defineComponent, h } from 'vue'
import { onShow } from './page'
import PageFrame from './PageFrame.vue'
import { openPage, setPages, topPage } from './pages'

const shown = vi.fn()
let fault: string | undefined
const GoodsPage = defineComponent(() => {
  onShow(shown)
  return () => h('p', fault ? fault.repeat(-1) : 'A kettle')
})

it('offers to reload a page that fails to render', async () => {
  setPages([{ path: '/goods', load: async () => ({ default: GoodsPage }) }], [])
  openPage('/goods')
  const heard = vi.fn()
  const app = createApp(PageFrame, { page: topPage()! })
  app.config.errorHandler = heard
  fault = 'x'
  const screen = document.body.appendChild(document.createElement('div'))
  app.mount(screen)
  await vi.waitFor(() => expect(screen.textContent).toContain('重新加载'))
  expect(heard).toHaveBeenCalledOnce()

  fault = undefined
  shown.mockClear()
  const again = [...screen.querySelectorAll('button')].find(({ textContent }) => textContent === '重新加载')!
  again.click()
  await vi.waitFor(() => expect(screen.textContent).toContain('A kettle'))
  expect(shown).toHaveBeenCalledOnce()
  app.unmount()
})
