import { chromium } from 'playwright-core'
import { inject, test } from 'vitest'
import type { Mall } from '../demo/mall'
import type { DemoMall } from '../demo/server'
import { App } from './app'
import { openMall } from './site'

export interface Journey {
  /** The traveller's phone. */
  app: App
  /** What the mall knows, to look at and to change. */
  mall: Mall
  /** The mall's other side: `demo.act('advance', { minutes: '61' })`. */
  demo: DemoMall
  /** One more phone, for somebody else. */
  anotherPhone: () => Promise<App>
}

export const browser = await chromium.connect(inject('browser'))

const troublesOf = (apps: App[], mall: Mall) =>
  [...new Set([...apps.flatMap((app) => app.unexpectedErrors), ...mall.unanswered.map((call) => `The demo mall didn't answer ${call}`)])]

/** Adds to a failure what somebody would look at first. */
const explain = async (error: unknown, name: string, apps: App[], mall: Mall) => {
  const failure = error instanceof Error ? error : new Error(String(error))
  const states = await Promise.all(apps.map(async (app, index) => {
    const picture = await app.shot(index ? `${name}-${index + 1}` : name).catch(() => 'no picture')
    return `  on ${app.page.url()}, see ${picture}${app.toasts.length ? `, last told: ${app.toasts.slice(-3).join(' | ')}` : ''}`
  }))
  failure.message = [failure.message, ...states, ...troublesOf(apps, mall).map((trouble) => `  ${trouble}`)].join('\n')
  // The first line that the report shows is the journey's own.
  failure.stack = failure.stack?.split('\n').filter((line) => !line.includes('/tests/app.ts')).join('\n')
  return failure
}

/**
 * What somebody does with the app, in a browser of a phone's size, against a mall of its own.
 * Fails on errors in the console and on calls that the mall doesn't know, too.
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
    if (troublesOf(apps, demo.mall).length) throw new Error('All went well but for this:')
  } catch (error) {
    throw await explain(error, name, apps, demo.mall)
  } finally {
    await Promise.all(apps.map((app) => app.page.context().close()))
    await demo.close()
  }
})
