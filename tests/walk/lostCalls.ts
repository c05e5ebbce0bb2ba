import { setTimeout as wait } from 'node:timers/promises'
import { it } from 'vitest'
import type { App } from '../app'
import type { Who } from '../session'
import { openWhole, pathsFor, usePhones } from './walk'

/** What nobody decides by: it may be missing in silence. */
const extras = [
  // Recommendations, and where they stand.
  /recommend/i, /homepageVideos\/liveCarousel/,
  // Badges and the app's own look.
  /unReadMsgNum$/, /msgListNum$/, /cartNum$/, /bottom_bar_change_color/, /app_guide_page/,
  /behavior\/save$/,
  // Who has won lately: the names take turns.
  /draw\/winList$/,
  // Words to search for, the rankings that a goods stands in, the mall's name.
  /hot_search_words/, /goods\/rankList$/, /basic_site_name/,
]

/** Runs in the page: its waits take a tenth of their time, so that a call is given up soon. */
const hurry = () => {
  const later = window.setTimeout
  window.setTimeout = ((run: () => void, time = 0, ...rest: []) => later(run, time / 10, ...rest)) as typeof setTimeout
}

/** Calls of one path that ask for different settings are different calls. */
const nameOf = (url: string) => {
  const { pathname, searchParams } = new URL(url)
  const names = searchParams.get('names') ?? searchParams.get('str')
  return pathname.includes('/v3/') ? pathname.replace(/.*\/v3\//, '') + (names ? `?${names}` : '') : undefined
}

/** What somebody reads on the page, without the numbers and the winners, which may change at each look. */
const textsOf = async ({ page }: App) => {
  const text = await page.locator('[data-page]:not([inert])').last().innerText()
  return new Set(text.replace(/\d+/g, '0').split('\n').map((line) => line.trim()).filter((line) => line && !line.startsWith('恭喜 ')))
}

const isTold = (texts: Set<string>, toasts: string[]) =>
  [...texts, ...toasts].some((text) => /加载失败|重新加载|网络异常|稍后重试/.test(text))

/** Opens each page once for each of its calls, with that call lost for good: where something is missing then, or reads otherwise, a word has to tell why. */
export const loseCalls = (who: Who) => {
  const phones = usePhones(who, ({ app }) => app.page.addInitScript(hurry))

  it.concurrent.for(pathsFor(who))('%s', { timeout: 300_000 }, async (path) => {
    const phone = await phones.take()
    const { app } = phone
    const look = async () => {
      app.toasts.splice(0)
      await openWhole(phone, path, who)
      await wait(450)
      await app.settle()
      return textsOf(app)
    }

    const calls = new Set<string>()
    const note = (request: { url: () => string }) => {
      const name = nameOf(request.url())
      if (name && !extras.some((extra) => extra.test(name))) calls.add(name)
    }
    app.page.on('request', note)
    const looks = [await look(), await look()]
    app.page.off('request', note)
    // Where the page has led on, the other one is looked at by itself.
    if (await app.path() !== path) calls.clear()
    const usual = [...looks[0]!].filter((text) => looks[1]!.has(text))

    const troubles: string[] = []
    for (const call of calls) {
      const isMeant = (url: URL) => nameOf(url.href) === call
      await app.page.route(isMeant, (route) => route.abort())
      const texts = await look()
      await app.page.unroute(isMeant)
      const missing = usual.filter((text) => !texts.has(text))
      const added = [...texts].filter((text) => !looks.some((other) => other.has(text)))
      if ((missing.length || added.length) && !isTold(texts, app.toasts)) {
        troubles.push(`${call}: without "${missing.slice(0, 4).join('", "')}"${added.length ? `, but with "${added.slice(0, 4).join('", "')}"` : ''}`)
      }
    }
    phones.giveBack(phone)
    if (troubles.length) throw new Error(`Nothing tells that these calls were lost:\n${troubles.join('\n')}`)
  })
}
