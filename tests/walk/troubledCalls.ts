import type { CDPSession, Request, Response } from 'playwright-core'
import { it } from 'vitest'
import type { App } from '../app'
import type { Who } from '../session'
import { queries } from './queries'
import { pathsFor, stays, usePhones } from './walk'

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

/** Without an order, a way to pay, a limit or an address book that was read there is nothing to fill in. */
const essentials = [
  /orderOperate\/confirm$/, /orderInfo\/detail$/, /memberAddress\/list$/, /payMethod$/, /payPwdCheck$/, /pay\/buy/, /recharge_is_enable/, /min_withdraw_amount/,
]

/** Runs in the page, and takes longer than any pause before a call is made again. */
const pause = () => new Promise((resolve) => void setTimeout(resolve, 2900))

/** Calls of one path that ask for different settings are different calls. */
const nameOf = (url: string) => {
  const { pathname, searchParams } = new URL(url)
  const names = searchParams.get('names') ?? searchParams.get('str')
  return pathname.includes('/v3/') ? pathname.replace(/.*\/v3\//, '') + (names ? `?${names}` : '') : undefined
}

/** Waits until the page asks the mall for nothing more, not even once again. Some ask for ever. */
const rest = async (app: App) => {
  let hasAsked = true
  const note = (request: Request) => void (hasAsked ||= Boolean(nameOf(request.url())))
  app.page.on('request', note)
  for (let round = 0; hasAsked && round < 20; round += 1) {
    hasAsked = false
    // A page that is just being left can't be asked.
    await app.page.evaluate(pause).catch(() => {})
    await app.settle()
  }
  app.page.off('request', note)
}

/** Whether there may be none of it: rows, a sum or a setting. A record that is asked for by its name is there. */
const mayBeNone = async (response: Response) => {
  const { data } = await response.json().catch(() => ({})) as { data?: unknown }
  return data !== undefined && typeof data !== 'object' || Array.isArray(data) || Array.isArray((data as { list?: unknown } | null)?.list)
}

/** What somebody reads on the page, without the numbers and the winners, which may change at each look. */
const textsOf = async ({ page }: App) => {
  const text = await page.locator('[data-page]:not([inert])').last().innerText()
  return new Set(text.replace(/\d+/g, '0').split('\n').map((line) => line.trim()).filter((line) => line && !line.startsWith('恭喜 ')))
}

interface Look { texts: Set<string>, toasts: string[], fields: number }

const says = ({ texts, toasts }: Look, words: RegExp) => [...texts, ...toasts].find((text) => words.test(text))
const without = (some: Iterable<string>, others: Set<string>) => [...some].filter((text) => !others.has(text))

/** What is wrong with a page that one of its calls has failed, held against the page as it usually is. */
type Check = (page: Look, usual: Look, call: string) => string | false | undefined

/** Where something is missing, or reads otherwise, a word has to tell why. */
const isTold: Check = (page, usual) => {
  const missing = without(usual.texts, page.texts)
  return missing.length > 0 && !says(page, /失败|重新加载|网络异常|稍后重试/) && `says nothing, but lacks "${missing.slice(0, 4).join('", "')}"`
}
/** The mall has answered: nothing was lost, and what is to be filled in is still there. */
const isTaken: Check = (page, usual, call) => {
  const text = says(page, /部分内容加载失败|网络异常/)
  if (text) return `says "${text}"`
  return usual.fields > 0 && !page.fields && !essentials.some((essential) => essential.test(call)) && 'has no field any more'
}

type Meet = (line: CDPSession, requestId: string) => Promise<unknown>

const answer = (json: object): Meet => (line, requestId) => line.send('Fetch.fulfillRequest', {
  requestId,
  responseCode: 200,
  responseHeaders: [{ name: 'content-type', value: 'application/json' }],
  body: Buffer.from(JSON.stringify(json)).toString('base64'),
})

const troubles: Record<string, { meet: Meet, check: Check }> = {
  lost: { meet: (line, requestId) => line.send('Fetch.failRequest', { requestId, errorReason: 'Failed' }), check: isTold },
  refused: { meet: answer({ state: 255, msg: '暂不提供' }), check: isTaken },
  empty: { meet: answer({ state: 200, msg: '', data: null }), check: isTaken },
}

/** Lets a call go wrong each time, until the session that it gives is detached. A route would do so too, but without the browser's cache pages take twice the time. */
const trouble = async ({ page }: App, call: string, meet: Meet) => {
  const line = await page.context().newCDPSession(page)
  line.on('Fetch.requestPaused', ({ requestId, request }) => {
    const isMeant = nameOf(request.url) === call
    // The page may have been left.
    ;(isMeant ? meet(line, requestId) : line.send('Fetch.continueRequest', { requestId })).catch(() => {})
  })
  await line.send('Fetch.enable', { patterns: [{ urlPattern: `*/v3/${call.split('?')[0]}*` }] })
  return line
}

/** Opens each page once for each of its calls with that call lost for good, once with it refused, and once with nothing in its answer. */
export const troubleCalls = (who: Who) => {
  // The app's pauses are short, so that a call is given up soon. What it waits for others takes the time that a busy machine needs.
  const phones = usePhones(who, ({ app }) => app.paceTimers(1 / 20, { below: 3000 }))

  it.concurrent.for(pathsFor(who))('%s', { timeout: 600_000 }, async (path) => {
    const phone = await phones.take()
    const { app } = phone
    const open = async () => {
      app.toasts.splice(0)
      await app.open(path, queries[path])
      await rest(app)
    }
    const look = async (): Promise<Look> => ({
      texts: await textsOf(app),
      toasts: [...app.toasts],
      fields: await app.page.locator('[data-page]:not([inert]) :is(input, textarea, [contenteditable])').count(),
    })

    const answers: Response[] = []
    const note = (response: Response) => void answers.push(response)
    app.page.on('response', note)
    await open()
    app.page.off('response', note)
    const usual = await look()
    /** By their names, and whether there may be none of what they ask for. */
    const calls = new Map<string, boolean>()
    // Where the page has led on, the other one is looked at by itself.
    for (const response of await app.path() === path ? answers : []) {
      const name = nameOf(response.url())
      if (name && !extras.some((extra) => extra.test(name))) calls.set(name, await mayBeNone(response))
    }
    /** What turns by itself is no difference. */
    const lookAgain = async () => {
      await open()
      const { texts } = await look()
      for (const text of without(usual.texts, texts)) usual.texts.delete(text)
    }
    await lookAgain()

    const complaints: string[] = []
    for (const [call, canBeNone] of calls) {
      for (const [name, { meet, check }] of Object.entries(troubles)) {
        if (name === 'empty' && !canBeNone) continue
        const tryOut = async (looks?: number) => {
          const line = await trouble(app, call, meet)
          await open()
          let complaint: ReturnType<Check>
          await stays(async () => Boolean(complaint = check(await look(), usual, call)), looks)
          await line.detach()
          return complaint
        }
        // A difference counts when it is there again at a second look, and stays.
        if (!await tryOut(1)) continue
        await lookAgain()
        const complaint = await tryOut()
        if (complaint) complaints.push(`With ${call} ${name} it ${complaint}`)
      }
    }
    phones.giveBack(phone)
    if (complaints.length) throw new Error(complaints.join('\n'))
  })
}
