import { mkdir } from 'node:fs/promises'
import { setTimeout as wait } from 'node:timers/promises'
import type { Browser, BrowserContextOptions, CDPSession, ElementHandle, Page, Request } from 'playwright-core'
import type { demoPhone } from '../../demo/phone'
import { demoCity } from '../../demo/seed/regions'
import type { DemoMall } from '../../demo/server'
import { sessionOf, type Who } from './session'

const phone = {
  viewport: { width: 375, height: 812 },
  deviceScaleFactor: 2,
  isMobile: true,
  hasTouch: true,
  userAgent: 'Mozilla/5.0 (Linux; Android 14; Pixel 8) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/130.0.0.0 Mobile Safari/537.36',
  locale: 'zh-CN',
  reducedMotion: 'reduce',
  geolocation: demoCity,
  permissions: ['geolocation', 'clipboard-read', 'clipboard-write', 'accelerometer', 'gyroscope'],
} satisfies BrowserContextOptions

interface Spot { x: number, y: number }

const patience = 10_000

/** Runs in the page: waits for the next rendering, then returns whether the top page shows anything. */
const drawn = () => new Promise<boolean>((resolve) => {
  const look = () => resolve(Boolean(document.querySelector('[data-page]:not([inert]) .scroller:not(:empty)')))
  requestAnimationFrame(() => requestAnimationFrame(() => setTimeout(look)))
})

/** Runs in the page: whether a finger at the element's middle touches it. */
const isOnTop = async (element: Element) => {
  if (element.matches(':disabled')) return false
  const reached = () => {
    const { left, top, width, height } = element.getBoundingClientRect()
    const hit = document.elementFromPoint(left + width / 2, top + height / 2)
    return Boolean(hit) && (element.contains(hit) || !element.closest('[inert]') && getComputedStyle(element).pointerEvents === 'none' && hit!.contains(element))
  }
  if (reached()) return true
  element.scrollIntoView({ block: 'center', inline: 'center' })
  // The browser may render the element only after scrolling to it.
  await new Promise<unknown>((resolve) => requestAnimationFrame(() => requestAnimationFrame(resolve)))
  return reached()
}

/** Runs in the page: the element's centre once it stops moving, or after 60 frames. Undefined if the element has no size. */
const restingSpot = async (element: Element) => {
  let before: Spot | undefined
  for (let frame = 0; frame < 60; frame++) {
    const { left, top, width, height } = element.getBoundingClientRect()
    if (!width || !height) return undefined
    const spot = { x: left + width / 2, y: top + height / 2 }
    if (spot.x === before?.x && spot.y === before.y) return spot
    before = spot
    await new Promise(requestAnimationFrame)
  }
  return before
}

/** Runs in the page: how deep in the document the closest common parent of two elements is. */
const kinship = (element: Element, other: Element) => {
  let depth = 0
  for (let parent = element.parentElement; parent; parent = parent.parentElement) {
    if (depth || parent.contains(other)) depth += 1
  }
  return depth
}

export interface TapOptions {
  /** If there are several matches, chooses the one closest to this text: `tap('删除', { by: '林晓' })`. */
  by?: string
  /** Doesn't wait for running requests. */
  now?: boolean
  /** Number of quick taps, a tenth of a second apart. */
  times?: number
}

/** The app on a phone, operated as by a user: by visible texts and taps. */
export class App {
  /** Uncaught errors, and errors in the console. */
  readonly errors: string[] = []
  readonly toasts: string[] = []
  private readonly loading = new Set<Request>()
  private toldBefore = 0
  private begun = 0
  private felt = 0
  private expected: RegExp[] = []
  private lastTap = { x: 0, y: 0 }

  private constructor(readonly page: Page, private readonly screen: CDPSession, private readonly demo: DemoMall, private readonly url: string) {}

  /** Prepares a phone for the app at `url`. `prepare` runs before any page opens. */
  static async on(browser: Browser, demo: DemoMall, { url = demo.url, timezoneId = 'Asia/Shanghai', prepare }: { url?: string, timezoneId?: string, prepare?: (page: Page) => Promise<void> } = {}): Promise<App> {
    const context = await browser.newContext({ ...phone, baseURL: url, timezoneId })
    context.setDefaultTimeout(3 * patience)
    const page = await context.newPage()
    const app = new App(page, await context.newCDPSession(page), demo, url)
    await prepare?.(page)
    await app.watch()
    return app
  }

  private async watch() {
    const { page, loading } = this
    // Some compilers add calls of a helper `__name` to functions. The page doesn't have this helper.
    await page.addInitScript({ content: 'globalThis.__name = (value) => value' })
    // Blocks the connection over which the development server reports changed sources.
    await page.routeWebSocket(/\?token=/, () => {})
    await page.addInitScript(() => new MutationObserver(() => {
      const text = document.querySelector('[role=status] > span')?.textContent
      if (text) console.debug(`toast: ${text}`)
    }).observe(document, { childList: true, subtree: true }))
    await page.addInitScript(() => addEventListener('click', () => console.debug('felt'), true))
    await page.addInitScript(() => console.debug('new document'))

    page.on('console', (message) => {
      const text = message.text()
      if (message.type() === 'error') this.errors.push(`${text} (${message.location().url})`)
      else if (text === 'felt') this.felt += 1
      // Some requests of the previous document never end.
      else if (text === 'new document') loading.clear()
      else if (text.startsWith('toast: ') && text.slice(7) !== this.toasts.at(-1)) this.toasts.push(text.slice(7))
    })
    page.on('pageerror', (error) => this.errors.push(error.stack || String(error)))
    page.on('request', (request) => {
      const isEndless = request.resourceType() === 'media' || request.url().includes('transport=polling')
      if (isEndless) return
      this.begun += 1
      loading.add(request)
    })
    page.on('requestfinished', (request) => loading.delete(request))
    page.on('requestfailed', (request) => loading.delete(request))
    // After a page change, only the data that the new page loads is still waited for, not the pictures and scripts of the previous page.
    page.on('framenavigated', () => loading.forEach((request) => request.resourceType() === 'fetch' || loading.delete(request)))
  }

  /** Waits until all requests have finished and their data is rendered. This may cause new requests, which are waited for, too. */
  async settle() {
    const end = Date.now() + patience
    while (Date.now() < end) {
      const { begun, loading } = this
      const hasLoaded = !loading.size
      const isDrawn = await this.page.evaluate(drawn).catch(() => wait(20))
      if (hasLoaded && isDrawn && begun === this.begun) return
    }
  }

  /** Multiplies timers of at least `from` and less than `below` ms by `factor`, from the next page load on. */
  async paceTimers(factor: number, range: { from?: number, below?: number }) {
    await this.page.addInitScript(({ factor, from = 0, below = Infinity }) => {
      const later = window.setTimeout
      window.setTimeout = ((run: () => void, time = 0, ...rest: []) =>
        later(run, time >= from && time < below ? time * factor : time, ...rest)) as typeof setTimeout
    }, { factor, ...range })
  }

  /** Starts the app with this page. */
  async open(path = '/', query: Record<string, string | number> = {}) {
    const values = new URLSearchParams(Object.entries(query).map(([name, value]) => [name, String(value)])).toString()
    await this.page.goto(path + (values && (path.includes('?') ? '&' : '?') + values))
    await this.settle()
  }

  async reload() {
    await this.page.reload()
    await this.settle()
  }

  /** Logs a user in without the login page. The login takes effect with the next `open`. */
  async login(who: Who) {
    const context = this.page.context()
    const { url } = this
    const { origins } = await context.storageState()
    const session = Object.entries(await sessionOf(this.demo, who)).map(([name, value]) => ({ name, value: JSON.stringify(value) }))
    const kept = origins.find(({ origin }) => origin === url)?.localStorage.filter(({ name }) => !session.some((entry) => entry.name === name)) ?? []
    await context.setStorageState({ cookies: [], origins: [{ origin: url, localStorage: [...kept, ...session] }] })
  }

  /** Taps on a text, a label or a selector, as soon as a finger can reach it. */
  async tap(target: string, { by, now, times = 1 }: TapOptions = {}) {
    if (!now) await this.settle()
    const { x, y } = await this.spotOf(target, by)
    // The app ignores a quick second tap at the same spot if the first one has changed what is there.
    const isSameSpot = Math.hypot(x - this.lastTap.x, y - this.lastTap.y) < 30
    if (isSameSpot) await wait(510)
    this.toldBefore = this.toasts.length
    const begin = Date.now()
    const due = this.felt + times
    for (let tap = 0; tap < times; tap++) {
      if (tap) await wait(70)
      // Sends both events at once: if the second one waited for a busy page, the touch would count as a long press.
      await Promise.all([this.touch('touchStart', { x, y }, begin + 100 * tap), this.touch('touchEnd', undefined, begin + 100 * tap + 30)])
    }
    this.lastTap = { x, y }
    // Waits until a busy page has handled the taps. Some taps never arrive, if an earlier tap has removed the target.
    const end = Date.now() + 3000
    while (this.felt < due && Date.now() < end) await wait(10)
  }

  /** Sends one touch event. Its time is given, so that a slow machine doesn't turn a double tap into two single ones. */
  async touch(type: 'touchStart' | 'touchMove' | 'touchEnd', spot?: Spot, time = Date.now()) {
    await this.screen.send('Input.dispatchTouchEvent', { type, touchPoints: spot ? [spot] : [], timestamp: time / 1000 })
  }

  /** Centre of the target. Searches again if the target is rendered anew in the meantime. */
  private async spotOf(target: string, by?: string) {
    let spot: Spot | undefined
    do spot = await (await this.reach(target, by)).evaluate(restingSpot).catch(() => undefined)
    while (!spot)
    return spot
  }

  /** Swipes the row with this text to the left. */
  async sweep(target: string) {
    await this.settle()
    const { x, y } = await this.spotOf(target)
    await this.touch('touchStart', { x, y })
    for (const left of [10, 30, 60, 90]) await this.touch('touchMove', { x: x - left, y })
    // Rests before the finger lifts: otherwise the row would keep moving, and the next tap would only stop it.
    await wait(150)
    await this.touch('touchMove', { x: x - 91, y })
    await this.touch('touchEnd')
  }

  /** Writes into the field with this placeholder or label, or the one that follows this text. */
  async type(target: string, text: string, { by }: TapOptions = {}) {
    await this.settle()
    const label = await this.reach(target, by)
    const field = await label.$('xpath=(descendant-or-self::* | following::*)[self::input or self::textarea or @contenteditable]')
    if (!field) throw new Error(`There is no field for "${target}"`)
    await field.fill('')
    await this.page.keyboard.insertText(text)
  }

  /** Taps on these texts, the last of which opens the phone's album, and chooses pictures there. */
  async pick(texts: string[], ...pictures: Buffer[]) {
    for (const text of texts.slice(0, -1)) await this.tap(text)
    const [album] = await Promise.all([this.page.waitForEvent('filechooser'), this.tap(texts.at(-1)!)])
    // Sends only the beginning of a picture to the browser, where the rest is filled with zeros.
    const heads = pictures.map((picture) => ({ size: picture.length, head: [...picture.subarray(0, 10_000)] }))
    await album.element().evaluate((field, files) => {
      const chosen = new DataTransfer()
      files.forEach(({ size, head }, index) => {
        const content = new Uint8Array(size)
        content.set(head)
        chosen.items.add(new File([content], `${index}.png`, { type: 'image/png' }))
      })
      Object.assign(field, { files: chosen.files })
      field.dispatchEvent(new Event('change', { bubbles: true }))
    }, heads)
  }

  /** Waits for a text on the screen or in a field. Toasts since the last tap count, too. */
  async see(text: string) {
    await this.until(async () => this.isTold(text, this.toldBefore) || await this.isSeen(text), `"${text}" isn't shown`)
  }

  /** Waits until a toast has shown this text, even if the toast is gone again. */
  async hear(text: string) {
    await this.until(async () => this.isTold(text), `No toast has shown "${text}"`)
  }

  async seeNot(text: string) {
    await this.settle()
    await this.until(async () => !await this.isSeen(text), `"${text}" is still shown`)
  }

  /** Waits for a page, named by its path. */
  async seePage(path: string) {
    await this.until(async () => await this.topPath() === path, `The page is not ${path}`)
    await this.settle()
  }

  /** Goes back, like the phone's back key. */
  async back({ now }: { now?: boolean } = {}) {
    if (!now) await this.settle()
    await this.page.evaluate(() => history.back())
  }

  /** Switches to another app and back. */
  async turnAway() {
    await this.page.evaluate(() => {
      for (const hidden of [true, false]) {
        Object.defineProperty(document, 'hidden', { value: hidden, configurable: true })
        document.dispatchEvent(new Event('visibilitychange'))
      }
    })
  }

  /** The path of the page on top. */
  async path() {
    await this.settle()
    return this.topPath()
  }

  /** Waits first: the app checks the network a second after its last request, and that check must still succeed. */
  async offline(isOffline = true) {
    await this.rest(isOffline ? 1100 : 0)
    await this.page.context().setOffline(isOffline)
  }

  /**
   * Ends a member's login on the server. Waits first: the app reports a page's view 3 seconds after the page has opened,
   * and that request would open the login page before the next step of the test.
   */
  async endSession(memberId: number) {
    await this.rest(3500)
    await this.demo.act('endSession', { memberId: String(memberId) })
  }

  /** Changes or reads the simulated phone: `app.phone((phone) => void (phone.payResult = 'pay'))`. */
  async phone<Answer, Value>(use: (phone: typeof demoPhone, value: Value) => Answer, value?: Value) {
    const phone = await this.page.evaluateHandle<typeof demoPhone>('demoPhone')
    return phone.evaluate(use as (phone: unknown, value: unknown) => Answer, value)
  }

  /** The value that the app has stored under this key. */
  async storage<T = unknown>(key: string): Promise<T | undefined> {
    await this.settle()
    const text = await this.page.evaluate((name) => localStorage.getItem(name), key)
    return text === null ? undefined : JSON.parse(text) as T
  }

  /** Saves a screenshot and returns its path. */
  async shot(name: string) {
    await mkdir('.cache/shots', { recursive: true })
    const path = `.cache/shots/${name.replace(/[\s/?&]+/g, '-')}.png`
    await this.page.screenshot({ path })
    return path
  }

  /** Allows errors that the test causes on purpose, such as errors of failed requests. */
  expectError(...texts: RegExp[]) {
    this.expected.push(...texts)
  }

  get unexpectedErrors() {
    return this.errors.filter((error) => !this.expected.some((text) => text.test(error)))
  }

  /** Waits until the app has sent no request for `quiet` ms. */
  private async rest(quiet: number) {
    let begun: number
    do {
      await this.settle()
      begun = this.begun
      await wait(quiet)
    } while (begun !== this.begun)
  }

  private topPath() {
    return this.page.evaluate(() => {
      const pages = [...document.querySelectorAll<HTMLElement>('[data-page]:not([inert])')]
      return `/${pages.sort((one, other) => Number(one.style.zIndex) - Number(other.style.zIndex)).at(-1)?.dataset.page ?? ''}`
    })
  }

  private isTold(text: string, since = 0) {
    return this.toasts.slice(since).some((toast) => toast.includes(text))
  }

  private async isSeen(text: string) {
    if (await this.page.getByText(text).filter({ visible: true }).count()) return true
    const values = await this.page.locator('input, textarea').filter({ visible: true }).evaluateAll((fields) => fields.map((field) => (field as HTMLInputElement).value))
    return values.some((value) => value.includes(text))
  }

  private find(target: string, exact: boolean) {
    const { page } = this
    if (/^[.#[]/.test(target)) return page.locator(target)
    return page.getByText(target, { exact })
      .or(page.getByLabel(target, { exact }))
      .or(page.getByPlaceholder(target, { exact }))
      .or(page.getByAltText(target, { exact }))
  }

  private async reach(target: string, by?: string) {
    let found: ElementHandle<Element> | undefined
    const exact = () => this.touchable(target, true, by)
    await this.until(async () => {
      found = await exact()
      const like = found ?? await this.touchable(target, false, by)
      // The exact match may have become reachable in the meantime.
      found ??= like && (await exact() ?? like)
      return Boolean(found)
    }, `"${target}" can't be tapped`)
    return found!
  }

  private async touchable(target: string, exact: boolean, by?: string) {
    let elements = await this.find(target, exact).filter({ visible: true }).elementHandles() as ElementHandle<Element>[]
    if (by) {
      const other = await this.page.getByText(by).filter({ visible: true }).first().elementHandle()
      const ranks = await Promise.all(elements.map((element) => element.evaluate(kinship, other as ElementHandle<Element>)))
      elements = elements.filter((_, index) => ranks[index] === Math.max(...ranks))
    }
    for (const element of elements) {
      if (await element.evaluate(isOnTop).catch(() => false)) return element
    }
    return undefined
  }

  private async until(check: () => Promise<boolean>, complaint: string) {
    const end = Date.now() + 3 * patience
    let cause: unknown
    // The check throws an error while the app is loading another page.
    while (!await check().catch((error: unknown) => void (cause = error))) {
      if (Date.now() > end) throw new Error(complaint, { cause })
      await wait(30)
    }
  }
}
