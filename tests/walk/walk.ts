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

/** Whether something is wrong at each look: a busy machine may draw a page, or lead on, late. */
export const stays = async (isWrong: () => Promise<boolean>, looks = 20) => {
  for (let look = 0; look < looks; look += 1) {
    if (!await isWrong()) return false
    await wait(500)
  }
  return true
}

/** Whether the router lets somebody open a page: it keeps guests from those that need a login, members from the sellers' and sellers from the buyers'. */
const isOpenTo = ({ path, checkLogin }: PageRecord, who?: Who) => {
  const isSellers = path.startsWith('/vendor/')
  if (who === 'seller') return isSellers || path.startsWith('/subcontracting/')
  return who ? !isSellers || path.startsWith('/vendor/switch/') : !checkLogin
}

/** The paths of all pages that somebody can open. */
export const pathsFor = (who?: Who) => pageRoutes.filter((page) => isOpenTo(page, who)).map(({ path }) => path)

interface Phone { app: App, demo: DemoMall }

/** Phones of somebody's, each with a mall of its own: one walk uses them again and again. */
export const usePhones = (who?: Who, prepare?: (app: Phone) => unknown) => {
  const free: Phone[] = []
  afterAll(async () => {
    await Promise.all(free.map(async ({ app, demo }) => {
      await app.page.context().close()
      await demo.close()
    }))
  })

  return {
    async take(): Promise<Phone> {
      const known = free.pop()
      if (known) return known
      const demo = await openMall()
      const app = await App.on(browser, demo)
      if (who) await app.login(who)
      await prepare?.({ app, demo })
      return { app, demo }
    },
    giveBack: (phone: Phone) => void free.push(phone),
  }
}

/** Opens all pages that this person can: none may stay empty, bring an error or lead elsewhere, also where the mall writes null for every list or all data. */
export const walk = (who?: Who, nulls?: Mall['nulls']) => {
  const phones = usePhones(who, ({ demo }) => void (demo.mall.nulls = nulls))

  it.concurrent.for(pathsFor(who))('%s', async (path) => {
    const phone = await phones.take()
    const { app, demo: { mall } } = phone
    await app.open(path, queries[path])
    if (who === 'seller') {
      // Only then does the page ask for its data.
      await wait(150)
      await app.settle()
    }
    const troubles: string[] = []
    if (!mayBeEmpty.includes(path) && await stays(() => isEmpty(app))) troubles.push('The screen is empty')
    const ends = endsOf(path, who)
    if (await stays(async () => !ends.includes(await app.path()))) troubles.push(`The app has led to ${await app.path()}`)
    troubles.push(...app.errors.splice(0), ...mall.unanswered.splice(0).map((call) => `The demo mall didn't answer ${call}`))
    phones.giveBack(phone)
    if (troubles.length) throw new Error([...new Set(troubles)].join('\n'))
  })
}
