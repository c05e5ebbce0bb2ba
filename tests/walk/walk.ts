import { setTimeout as wait } from 'node:timers/promises'
import { afterAll, it } from 'vitest'
import { pageRoutes } from '@/router/pages'
import type { PageRecord } from '@/shell'
import type { Mall } from '../../demo/mall'
import type { DemoMall } from '../../demo/server'
import { App } from '../support/app'
import { browser } from '../support/journey'
import type { Who } from '../support/session'
import { openMall } from '../support/site'
import { endsOf, mayBeEmpty, queries } from './queries'

/** Texts from the server are in a shadow DOM, which `innerText` leaves out. */
const isEmpty = ({ page }: App) => page.locator('[data-page]:not([inert]) .scroller').last()
  .evaluate((screen) => !(screen as HTMLElement).innerText.trim() && !screen.querySelector('img, svg, canvas, video, input')
    && ![...screen.querySelectorAll('*')].some(({ shadowRoot }) => shadowRoot?.textContent?.trim()))

/** Whether a problem is still there after several checks: a busy machine may render or redirect late. */
export const stays = async (isWrong: () => Promise<boolean>, looks = 20) => {
  for (let look = 0; look < looks; look += 1) {
    if (!await isWrong()) return false
    await wait(500)
  }
  return true
}

/** Whether the router lets this user open a page. Guests, members and sellers can each open different ones. */
const isOpenTo = ({ path, checkLogin }: PageRecord, who?: Who) => {
  const isSellers = path.startsWith('/vendor/')
  if (who === 'seller') return isSellers || path.startsWith('/subcontracting/')
  return who ? !isSellers || path.startsWith('/vendor/switch/') : !checkLogin
}

/** Paths of all pages that this user can open. */
export const pathsFor = (who?: Who) => pageRoutes.filter((page) => isOpenTo(page, who)).map(({ path }) => path)

interface Phone { app: App, demo: DemoMall }

/** Phones of this user, each with its own demo server. They are used again for the following pages. */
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

/**
 * Opens all pages that this user can open. None may be empty, cause an error or redirect to an unexpected page.
 * With `nulls`, the server sends null in place of every list or of all data.
 */
export const walk = (who?: Who, nulls?: Mall['nulls']) => {
  const phones = usePhones(who, ({ demo }) => void (demo.mall.nulls = nulls))

  it.concurrent.for(pathsFor(who))('%s', async (path) => {
    const phone = await phones.take()
    const { app, demo: { mall } } = phone
    await app.open(path, queries[path])
    if (who === 'seller') {
      // The page requests its data only after this pause.
      await wait(150)
      await app.settle()
    }
    const troubles: string[] = []
    if (!mayBeEmpty.includes(path) && await stays(() => isEmpty(app))) troubles.push('The screen is empty')
    const ends = endsOf(path, who)
    if (await stays(async () => !ends.includes(await app.path()))) troubles.push(`The app has redirected to ${await app.path()}`)
    troubles.push(...app.errors.splice(0), ...mall.unanswered.splice(0).map((call) => `Not handled by the demo server: ${call}`))
    phones.giveBack(phone)
    if (troubles.length) throw new Error([...new Set(troubles)].join('\n'))
  })
}
