import { setTimeout as wait } from 'node:timers/promises'
import { afterAll, it } from 'vitest'
import { pageRoutes } from '@/router/pages'
import type { DemoMall } from '../../demo/server'
import { App } from '../app'
import { browser } from '../journey'
import type { Who } from '../session'
import { openMall } from '../site'
import { endsOf, mayBeEmpty, queries } from './queries'

/** Texts of the mall are drawn in a shadow, which no page's text includes. */
const isEmpty = ({ page }: App) => page.locator('[data-page]:not([inert]) .scroller').last()
  .evaluate((screen) => !(screen as HTMLElement).innerText.trim() && !screen.querySelector('img, svg, canvas, video, input')
    && ![...screen.querySelectorAll('*')].some(({ shadowRoot }) => shadowRoot?.textContent?.trim()))

/** A busy machine may draw a page late. */
const staysEmpty = async (app: App) => {
  for (let look = 0; look < 20; look += 1) {
    if (!await isEmpty(app)) return false
    await wait(500)
  }
  return true
}

/** Opens every page of the app as this person: none may stay empty, or bring an error. */
export const walk = (who?: Who) => {
  /** Phones that nobody holds, each with a mall of its own. */
  const free: { app: App, demo: DemoMall }[] = []

  const takePhone = async () => {
    const known = free.pop()
    if (known) return known
    const demo = await openMall()
    const app = await App.on(browser, demo)
    if (who) await app.login(who)
    return { app, demo }
  }

  it.concurrent.for(pageRoutes.map((page) => [page.path, page] as const))('%s', async ([path, page]) => {
    const phone = await takePhone()
    const { app, demo: { mall } } = phone
    await app.open(path, queries[path])
    if (who === 'seller') {
      // Only then does a seller's page ask for its data.
      await wait(150)
      await app.settle()
    }
    const troubles = [...app.errors.splice(0), ...mall.unanswered.splice(0).map((call) => `The demo mall didn't answer ${call}`)]
    if (!mayBeEmpty.includes(path) && await staysEmpty(app)) troubles.push('The screen is empty')
    const end = await app.path()
    if (!endsOf(page, who).includes(end)) troubles.push(`The app has led to ${end}`)
    free.push(phone)
    if (troubles.length) throw new Error([...new Set(troubles)].join('\n'))
  })

  afterAll(async () => {
    await Promise.all(free.map(({ demo }) => demo.close()))
  })
}
