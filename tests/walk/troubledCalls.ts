import type { CDPSession, Request, Response } from 'playwright-core'
import { it } from 'vitest'
import type { App } from '../support/app'
import type { Who } from '../support/session'
import { queries } from './queries'
import { pathsFor, stays, usePhones } from './walk'

/** Requests for unimportant data. Their failure needs no error message. */
const extras = [
  // Recommended goods, and the live rooms on the home page.
  /recommend/i, /homepageVideos\/liveCarousel/,
  // Numbers in badges, and settings for the tab bar and the guide page.
  /unReadMsgNum$/, /msgListNum$/, /cartNum$/, /bottom_bar_change_color/, /app_guide_page/,
  /behavior\/save$/,
  // Recent winners, whose names change by themselves.
  /draw\/winList$/,
  // Suggested search words, the rankings that contain the goods, the mall's name.
  /hot_search_words/, /goods\/rankList$/, /basic_site_name/,
]

/** Requests without which a form can't be filled in: the order, payment methods, limits and addresses. */
const essentials = [
  /orderOperate\/confirm$/, /orderInfo\/detail$/, /memberAddress\/list$/, /payMethod$/, /payPwdCheck$/, /pay\/buy/, /recharge_is_enable/, /min_withdraw_amount/,
]

/** Runs in the page. Waits longer than the app's pause before it repeats a failed request. */
const pause = () => new Promise((resolve) => void setTimeout(resolve, 2900))

/** Name of a request: its path and, for settings, the requested names. */
const nameOf = (url: string) => {
  const { pathname, searchParams } = new URL(url)
  const names = searchParams.get('names') ?? searchParams.get('str')
  return pathname.includes('/v3/') ? pathname.replace(/.*\/v3\//, '') + (names ? `?${names}` : '') : undefined
}

/** Waits until the page sends no more requests, not even repeated ones. Gives up after 20 rounds, as some pages never stop. */
const rest = async (app: App) => {
  let hasAsked = true
  const note = (request: Request) => void (hasAsked ||= Boolean(nameOf(request.url())))
  app.page.on('request', note)
  for (let round = 0; hasAsked && round < 20; round += 1) {
    hasAsked = false
    // Throws an error while the app is loading another page.
    await app.page.evaluate(pause).catch(() => {})
    await app.settle()
  }
  app.page.off('request', note)
}

/** Whether the app must cope with a response without data: true for lists and numbers, false for single records. */
const mayBeNone = async (response: Response) => {
  const { data } = await response.json().catch(() => ({})) as { data?: unknown }
  return data !== undefined && typeof data !== 'object' || Array.isArray(data) || Array.isArray((data as { list?: unknown } | null)?.list)
}

/** The page's lines of text, without numbers and winners, which may change each time. */
const textsOf = async ({ page }: App) => {
  const text = await page.locator('[data-page]:not([inert])').last().innerText()
  return new Set(text.replace(/\d+/g, '0').split('\n').map((line) => line.trim()).filter((line) => line && !line.startsWith('恭喜 ')))
}

interface Look { texts: Set<string>, toasts: string[], fields: number }

const says = ({ texts, toasts }: Look, words: RegExp) => [...texts, ...toasts].find((text) => words.test(text))
const without = (some: Iterable<string>, others: Set<string>) => [...some].filter((text) => !others.has(text))

/** Compares a page after a failed request with the same page without the failure. Returns the problem, if there is one. */
type Check = (page: Look, usual: Look, call: string) => string | false | undefined

/** If a text is missing or different, the page has to show an error message. */
const isTold: Check = (page, usual) => {
  const missing = without(usual.texts, page.texts)
  return missing.length > 0 && !says(page, /失败|重新加载|网络异常|稍后重试/) && `shows no error message, but lacks "${missing.slice(0, 4).join('", "')}"`
}
/** The server has responded, so the page must not report a network error, and must still show its input fields. */
const isTaken: Check = (page, usual, call) => {
  const text = says(page, /部分内容加载失败|网络异常/)
  if (text) return `shows "${text}"`
  return usual.fields > 0 && !page.fields && !essentials.some((essential) => essential.test(call)) && 'has lost its input fields'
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

/**
 * Makes each request with this name fail until the returned session is detached.
 * Doesn't use Playwright's `route`: it turns off the browser's cache, and pages would take twice the time.
 */
const trouble = async ({ page }: App, call: string, meet: Meet) => {
  const line = await page.context().newCDPSession(page)
  line.on('Fetch.requestPaused', ({ requestId, request }) => {
    const isMeant = nameOf(request.url) === call
    // Ignores errors: if the page was left meanwhile, its requests no longer exist.
    ;(isMeant ? meet(line, requestId) : line.send('Fetch.continueRequest', { requestId })).catch(() => {})
  })
  await line.send('Fetch.enable', { patterns: [{ urlPattern: `*/v3/${call.split('?')[0]}*` }] })
  return line
}

/** Tests each page with each of its requests: the page has to cope when the request is lost, is refused, or gets a response without data. */
export const troubleCalls = (who: Who) => {
  // Shortens the app's pauses, so that it soon stops repeating requests. Longer timeouts stay, because a busy machine needs them.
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
    /** The page's requests by name, and whether their data may be missing. */
    const calls = new Map<string, boolean>()
    // After a redirect there is nothing to check: the other page has a test of its own.
    for (const response of await app.path() === path ? answers : []) {
      const name = nameOf(response.url())
      if (name && !extras.some((extra) => extra.test(name))) calls.set(name, await mayBeNone(response))
    }
    /** Loads the page again and ignores texts that have changed by themselves. */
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
        // A problem only counts if it appears again at a second attempt, and stays.
        if (!await tryOut(1)) continue
        await lookAgain()
        const complaint = await tryOut()
        if (complaint) complaints.push(`When ${call} is ${name}, the page ${complaint}`)
      }
    }
    phones.giveBack(phone)
    if (complaints.length) throw new Error(complaints.join('\n'))
  })
}
