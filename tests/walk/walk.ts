import { setTimeout as wait } from 'node:timers/promises'
import { afterAll, it } from 'vitest'
import { pageRoutes } from '@/router/pages'
import type { PageRecord } from '@/shell'
import type { Mall } from '../../demo/mall'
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

/** The pages that the router lets somebody open: it keeps guests from those that need a login, members from the sellers' and sellers from the buyers'. */
const isOpenTo = ({ path, checkLogin }: PageRecord, who?: Who) => {
  const isSellers = path.startsWith('/vendor/')
  if (who === 'seller') return isSellers || path.startsWith('/subcontracting/')
  return who ? !isSellers || path.startsWith('/vendor/switch/') : !checkLogin
}

/** Opens all pages that this person can: none may stay empty, bring an error or lead elsewhere, also where the mall writes null for every list or all data. */
export const walk = (who?: Who, nulls?: Mall['nulls']) => {
  /** Phones that nobody holds, each with a mall of its own. */
  const free: { app: App, demo: DemoMall }[] = []

  const takePhone = async () => {
    const known = free.pop()
    if (known) return known
    const demo = await openMall()
    const app = await App.on(browser, demo)
    if (who) await app.login(who)
    demo.mall.nulls = nulls
    return { app, demo }
  }

  it.concurrent.for(pageRoutes.filter((page) => isOpenTo(page, who)).map(({ path }) => path))('%s', async (path) => {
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
    if (!endsOf(path, who).includes(end)) troubles.push(`The app has led to ${end}`)
    free.push(phone)
    if (troubles.length) throw new Error([...new Set(troubles)].join('\n'))
  })

  afterAll(async () => {
    await Promise.all(free.map(async ({ app, demo }) => {
      await app.page.context().close()
      await demo.close()
    }))
  })
}
