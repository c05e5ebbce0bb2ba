import type { CDPSession } from 'playwright-core'
import { startMall, type DemoMall } from '../../demo/server'
import { App } from './app'
import { startChromium } from './chromium'

/**
 * Measures the built app in a browser whose processor is slowed 4 times, as on a cheap phone.
 * Only prints the results, without judging them: `npm run bench`.
 */
const slowness = 4
const goodsCount = 1000

/** Runs in the page from its start. Stores the times at which the top of the page and the first price are rendered. */
const watch = () => {
  const seen: Record<string, number> = {}
  const marks = { top: '[data-page] input, [data-page] [role=search]', price: '.price' }
  const look = () => {
    for (const [name, selector] of Object.entries(marks)) {
      if (!(name in seen) && document.querySelector(selector)) requestAnimationFrame(() => seen[name] ??= performance.now())
    }
  }
  new MutationObserver(look).observe(document, { childList: true, subtree: true })
  Object.assign(globalThis, { seen })
}

/** Adds goods, up to the number that a large mall has. */
const fillShelves = ({ mall }: DemoMall) => {
  const ordinary = new Set(mall.stores.filter(({ shopType }) => shopType === 1).map(({ storeId }) => storeId))
  const usual = mall.goods.filter(({ state, specs, storeId }) => state === 3 && !specs.length && ordinary.has(storeId))
  for (let index = 0; mall.goods.length < goodsCount * 1.5; index += 1) {
    const like = usual[index % usual.length]!
    const id = 500_000 + index
    mall.goods.push({ ...like, goodsId: id, products: like.products.map((product) => ({ ...product, productId: id })) })
  }
}

/** Replaces the demo's drawings by photos, as real malls show them. On the slow processor, drawings would take longer than the app itself. */
const photograph = async (app: App) => {
  const data = await app.page.evaluate(() => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 300, height: 300 })
    const pen = canvas.getContext('2d')!
    for (let x = 0; x < 300; x += 20) {
      pen.fillStyle = `hsl(${x} 40% 70%)`
      pen.fillRect(x, 0, 20, 300)
    }
    return canvas.toDataURL('image/jpeg').split(',')[1]!
  })
  await app.page.route(/\/images\//, (route) => route.fulfill({ contentType: 'image/jpeg', body: Buffer.from(data, 'base64') }))
}

const open = async (demo: DemoMall, browser: Awaited<ReturnType<typeof startChromium>>) => {
  const app = await App.on(browser, demo)
  await photograph(app)
  const tools = await app.page.context().newCDPSession(app.page)
  await app.page.addInitScript(watch)
  await tools.send('Emulation.setCPUThrottlingRate', { rate: slowness })
  return { app, tools }
}

const kilobytes = (bytes: number) => `${(bytes / 1024).toFixed(0)} KB`
const milliseconds = (time: number) => `${time.toFixed(0)} ms`
const median = (numbers: number[]) => [...numbers].sort((a, b) => a - b)[Math.floor(numbers.length / 2)]!

/** Size of the scripts and styles loaded before the first goods are rendered, and the time until then. */
const measureHome = async (app: App, tools: CDPSession) => {
  const files = new Map<string, number>()
  const kinds = new Set<string>()
  let bytes = 0
  await tools.send('Network.enable')
  tools.on('Network.responseReceived', ({ requestId, type }) => void (/Script|Stylesheet/.test(type) && kinds.add(requestId)))
  tools.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => void files.set(requestId, encodedDataLength))
  await app.page.goto('/')
  await app.page.waitForFunction(() => (globalThis as unknown as { seen: { price?: number } }).seen.price)
  for (const [id, size] of files) if (kinds.has(id)) bytes += size
  const seen = await app.page.evaluate(() => (globalThis as unknown as { seen: Record<string, number> }).seen)
  return { bytes, drawn: seen.top!, goods: seen.price! }
}

/** Time from the tap on a goods until its page is rendered. */
const measureDetail = async (app: App) => {
  const times: number[] = []
  for (let turn = 0; turn < 7; turn += 1) {
    await app.open('/standard/product/list')
    await app.settle()
    times.push(await app.page.evaluate((index) => new Promise<number>((resolve) => {
      const card = [...document.querySelectorAll<HTMLElement>('[data-page="standard/product/list"] .price')][index]!
      const began = performance.now()
      new MutationObserver((_, observer) => {
        if (!document.querySelector('[data-page="standard/product/detail"] .price')) return
        observer.disconnect()
        requestAnimationFrame(() => setTimeout(() => resolve(performance.now() - began)))
      }).observe(document, { childList: true, subtree: true })
      card.click()
    }), turn))
  }
  // The first measurement includes loading the page's files.
  return { first: times[0]!, usual: median(times.slice(1)) }
}

/** Scrolls through a list as with a finger and measures the duration of each frame. */
const measureScrolling = async (app: App) => {
  await app.open('/standard/product/list')
  const { mall } = demo
  mall.requests.length = 0
  const loaded = () => mall.requests.filter(({ path }) => path.endsWith('goods/goodsList')).reduce((sum, { data }) => sum + Number(data.pageSize), 20)
  const frames: number[] = []
  for (let turn = 0; turn < 300 && loaded() < goodsCount; turn += 1) {
    frames.push(...await app.page.evaluate(async () => {
      const scroller = document.querySelector('[data-page="standard/product/list"] .scroller')!
      const times: number[] = []
      let last = await new Promise<number>(requestAnimationFrame)
      while (times.length < 60) {
        scroller.scrollTop += 60
        const now = await new Promise<number>(requestAnimationFrame)
        times.push(now - last)
        last = now
      }
      return times
    }))
  }
  return { rows: loaded(), longest: Math.max(...frames), slow: frames.filter((time) => Math.round(time) > 50).length, frames: frames.length }
}

/** Memory in use before and after opening and closing 50 pages. */
const measureHeap = async (app: App, tools: CDPSession) => {
  const visit = async (times: number) => {
    for (let turn = 0; turn < times; turn += 1) {
      await app.page.locator('[data-page="standard/product/list"] .price').nth(turn % 10).evaluate((price: HTMLElement) => price.click())
      // Uses no element handles, because they would keep the page's elements in memory.
      await app.page.locator('[data-page="standard/product/detail"] .price').first().waitFor()
      await app.back()
      await app.page.locator('[data-page="standard/product/detail"]').waitFor({ state: 'detached' })
    }
    await app.settle()
    await tools.send('HeapProfiler.collectGarbage')
    return (await tools.send('Runtime.getHeapUsage')).usedSize
  }
  await app.open('/standard/product/list')
  const before = await visit(5)
  return { before, after: await visit(50) }
}

const [demo, browser] = await Promise.all([startMall(), startChromium()])
fillShelves(demo)
const report = (what: string, ...figures: string[]) => console.log(`${what.padEnd(44)}${figures.join(', ')}`)

const homes: Awaited<ReturnType<typeof measureHome>>[] = []
for (let turn = 0; turn < 5; turn += 1) {
  const { app, tools } = await open(demo, browser)
  homes.push(await measureHome(app, tools))
  await app.page.context().close()
}
const home = { bytes: median(homes.map(({ bytes }) => bytes)), drawn: median(homes.map(({ drawn }) => drawn)), goods: median(homes.map(({ goods }) => goods)) }
report('Scripts and styles before the first goods', kilobytes(home.bytes))
report('Home page rendered', milliseconds(home.drawn))
report('First goods on the home page rendered', milliseconds(home.goods))

const second = await open(demo, browser)
const detail = await measureDetail(second.app)
report('Product page rendered after the tap', `${milliseconds(detail.usual)} (the first time ${milliseconds(detail.first)})`)
const scrolling = await measureScrolling(second.app)
report(`Longest frame while scrolling ${scrolling.rows} goods`, milliseconds(scrolling.longest), `${scrolling.slow} of ${scrolling.frames} above 50 ms`)
const heap = await measureHeap(second.app, second.tools)
report('Heap after 50 pages opened and closed', `${kilobytes(heap.after)} (before ${kilobytes(heap.before)})`)

await browser.close()
await demo.close()
process.exit()
