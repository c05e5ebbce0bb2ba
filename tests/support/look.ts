import { parseArgs } from 'node:util'
import { startMall } from '../../demo/server'
import { App } from './app'
import { startChromium } from './chromium'
import type { Who } from './session'
import { serveSources } from './sources'

const { values, positionals: [path] } = parseArgs({
  allowPositionals: true,
  options: {
    as: { type: 'string' },
    tap: { type: 'string', multiple: true, default: [] },
    full: { type: 'boolean' },
    out: { type: 'string' },
    port: { type: 'string', default: '0' },
  },
})
if (!path) {
  console.log(`npx tsx tests/support/look.ts '/standard/product/detail?productId=1' [--as member|seller|'member 7'] [--tap 立即购买]... [--full] [--out file.png]

Opens the page from the sources at a phone's size and takes a picture: after the taps, and with --full of its whole length.`)
  process.exit(1)
}

const [demo, browser] = await Promise.all([
  startMall({ port: Number(values.port), pages: async () => (await serveSources()).middlewares }),
  startChromium(),
])
const app = await App.on(browser, demo)
const out = values.out ?? `.cache/shots/${path.replace(/^\/+/, '').replace(/[/?&]+/g, '-') || 'start'}.png`

/** Makes the screen as long as the page. */
const stretch = async () => {
  const hidden = await app.page.evaluate(() => Math.max(...[...document.querySelectorAll('[data-page]:not([inert]) .scroller')].map((part) => part.scrollHeight - part.clientHeight)))
  await app.page.setViewportSize({ width: 375, height: Math.min(812 + hidden, 8000) })
  await app.settle()
}

const troubles: unknown[] = []
try {
  if (values.as) await app.login(values.as as Who)
  await app.open(path)
  for (const text of values.tap) await app.tap(text)
  await app.settle()
  if (values.full) await stretch()
} catch (error) {
  troubles.push(error)
}
await app.page.screenshot({ path: out })
troubles.push(...app.errors, ...demo.mall.unanswered.map((call) => `Not handled by the demo server: ${call}`))
console.log([`Screenshot of ${await app.path()}: ${out}`, ...app.toasts.map((text) => `Toast: ${text}`), ...troubles].join('\n'))
process.exit(troubles.length ? 1 : 0)
