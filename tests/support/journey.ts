import { chromium } from 'playwright-core'
import { inject, test } from 'vitest'
import type { Mall } from '../../demo/mall'
import type { DemoMall } from '../../demo/server'
import { App } from './app'
import { openMall } from './site'

export interface Journey {
  /** The user's phone. */
  app: App
  /** The demo server's state, for reading and changing. */
  mall: Mall
  /** The demo server. `act` triggers events that the user of the app can't cause, such as a later time: `demo.act('advance', { minutes: '61' })`. */
  demo: DemoMall
  /** Opens the app on another phone, for another user. */
  anotherPhone: () => Promise<App>
}

export const browser = await chromium.connect(inject('browser'))

const troublesOf = (apps: App[], mall: Mall) =>
  [...new Set([...apps.flatMap((app) => app.unexpectedErrors), ...mall.unanswered.map((call) => `Not handled by the demo server: ${call}`)])]

/** Adds the page, a screenshot, the last toasts and all errors to the message of a failure. */
const explain = async (error: unknown, name: string, apps: App[], mall: Mall) => {
  const failure = error instanceof Error ? error : new Error(String(error))
  const states = await Promise.all(apps.map(async (app, index) => {
    const picture = await app.shot(index ? `${name}-${index + 1}` : name).catch(() => 'no screenshot')
    return `  on ${app.page.url()}, see ${picture}${app.toasts.length ? `, last toasts: ${app.toasts.slice(-3).join(' | ')}` : ''}`
  }))
  failure.message = [failure.message, ...states, ...troublesOf(apps, mall).map((trouble) => `  ${trouble}`)].join('\n')
  // Removes the lines of `app.ts`, so that the report begins with the line of the test.
  failure.stack = failure.stack?.split('\n').filter((line) => !line.includes('/tests/support/app.ts')).join('\n')
  return failure
}

/**
 * A browser test: operates the app in a window of a phone's size, with a demo server of its own.
 * Also fails on errors in the console and on requests that the demo server doesn't know.
 */
export const journey = (name: string, run: (journey: Journey) => Promise<void>, onPhone?: (demo: DemoMall) => Parameters<typeof App.on>[2]) => test(name, async () => {
  const demo = await openMall()
  const apps: App[] = []
  const anotherPhone = async () => {
    const app = await App.on(browser, demo, onPhone?.(demo))
    apps.push(app)
    return app
  }
  try {
    await run({ app: await anotherPhone(), mall: demo.mall, demo, anotherPhone })
    await Promise.all(apps.map((app) => app.settle()))
    if (troublesOf(apps, demo.mall).length) throw new Error('The journey was completed, but with these errors:')
  } catch (error) {
    throw await explain(error, name, apps, demo.mall)
  } finally {
    await Promise.all(apps.map((app) => app.page.context().close()))
    await demo.close()
  }
})
