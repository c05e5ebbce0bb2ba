import type { Browser, Page } from 'playwright-core'
import { build, type Rollup } from 'vite'
import { afterAll, beforeAll, beforeEach, expect, it } from 'vitest'
import { startChromium } from '../../tests/support/chromium'

// These tests need a real browser: the simulated one never runs scripts in HTML.
const start = `
  import { createApp, reactive, h } from 'vue'
  import view from '/src/components/htmlView.vue'
  const props = reactive({})
  createApp({ render: () => h(view, props) }).mount('#app')
  export const draw = (html, isScaled) => new Promise((onLoad) => Object.assign(props, { html, isScaled, onLoad }))
`
const site = 'https://shop.example'

let browser: Browser
let page: Page
let requests: string[] = []

beforeAll(async () => {
  const entry = { name: 'entry', resolveId: (id: string) => id.endsWith('/entry') ? id : undefined, load: (id: string) => id.endsWith('/entry') ? start : undefined }
  const [bundle] = await build({
    logLevel: 'error',
    plugins: [entry],
    define: { 'process.env.NODE_ENV': '"production"' },
    build: { write: false, cssCodeSplit: false, lib: { entry: 'entry', formats: ['iife'], name: 'app' } },
  }) as Rollup.RollupOutput[]
  const files = bundle!.output.map((file) => file.type === 'chunk' ? `<script>${file.code.replaceAll('</script', '<\\/script')}</script>` : `<style>${file.source}</style>`)
  browser = await startChromium()
  page = await browser.newPage({ viewport: { width: 375, height: 600 } })
  page.on('pageerror', (error) => console.error(error))
  await page.route('**', (route) => {
    const url = route.request().url()
    if (url === `${site}/`) return route.fulfill({ contentType: 'text/html; charset=utf-8', body: `<body style="--rpx:.5px;margin:0"><h1 class="price">9.9</h1><div id="app"></div>${files.join('')}` })
    requests.push(url)
    return route.fulfill({ status: 404 })
  })
}, 60_000)
afterAll(() => browser?.close())

beforeEach(async () => {
  await page.goto(site)
  requests = []
})

const draw = (html: string, isScaled = false) => page.evaluate(
  ([text, scaled]) => (globalThis as unknown as { app: { draw: (html: unknown, isScaled: unknown) => Promise<void> } }).app.draw(text, scaled),
  [html, isScaled],
)

/** Each text calls `hit()` in an unprotected browser: at once, after a tap, or when a picture can't be loaded. */
const attacks = [
  '<script>hit()</script>',
  '<img src=x onerror=hit()>',
  '<img src="https://shop.example/none.png" onerror=hit()>',
  '<svg onload=hit()></svg><svg><script>hit()</script></svg>',
  '<svg><a xlink:href="javascript:hit()"><text y="20">tap</text></a></svg>',
  '<iframe srcdoc="<script>parent.hit()</script>"></iframe><iframe src="javascript:parent.hit()"></iframe>',
  '<object data="data:text/html,<script>parent.hit()</script>"></object><embed src="javascript:hit()">',
  '<a href="javascript:hit()">tap</a><a href=" java&#10;script:hit()">tap</a><a href="data:text/html,<script>opener.hit()</script>">tap</a>',
  '<form action="javascript:hit()"><button>tap</button></form><input autofocus onfocus=hit()>',
  '<details open ontoggle=hit()>x</details><p onclick=hit()>tap</p>',
  '<video src=x onerror=hit()></video><video><source src=x onerror=hit()></video>',
  '<meta http-equiv="refresh" content="0;url=javascript:hit()"><base href="https://evil.example/"><link rel="stylesheet" href="https://evil.example/x.css">',
  '<style><img src=x onerror=hit()></style><style></style><img src=x onerror=hit()></style>',
  '<noscript><p title="</noscript><img src=x onerror=hit()>"></noscript>',
  '<math><mtext><table><mglyph><style><!--</style><img title="--&gt;&lt;img src=1 onerror=hit()&gt;">',
  '<form><math><mtext></form><form><mglyph><style></math><img src=x onerror=hit()>',
]
it('runs no script', async () => {
  await page.evaluate('hits = []; attack = ""; hit = () => hits.push(attack)')
  for (const attack of attacks) {
    await page.evaluate((text) => void Object.assign(globalThis, { attack: text }), attack)
    await draw(`${attack}<i>drawn</i>`)
    for (const target of await page.getByText('tap').all()) await target.click()
    await page.waitForTimeout(30)
  }
  expect(await page.evaluate('hits')).toEqual([])
  expect(requests.filter((url) => url !== `${site}/none.png`)).toEqual([])
  expect(page.url()).toBe(`${site}/`)
})

it('draws HTML with attributes named "__proto__" and "constructor"', async () => {
  await draw('<b __proto__="x" constructor="y">drawn</b>')
  expect(await page.getByText('drawn').count()).toBe(1)
})

it('keeps the styles of the HTML from changing the page around it', async () => {
  await draw(`
    <style>
      @import url(https://evil.example/x.css);
      h1, .price { color: red !important; display: none !important }
      :host, div:host, :h\\6fst { position: fixed !important; inset: 0; background: red }
      i { background-image: url(/a.png); cursor: url(https://evil.example/b.cur), auto }
    </style>
    <div style="position:fixed;inset:0;top:-99px;z-index:99999;background:red">9.9 now costs 99</div>
    <i style="position:absolute;top:-50px;left:0;width:300px;height:300px;background:u\\72l(ftp://evil.example/c.png)">x</i>`)
  await page.waitForTimeout(30)
  expect(await page.evaluate(() => {
    const price = document.querySelector('.price')!
    const { left, top } = price.getBoundingClientRect()
    return { color: getComputedStyle(price).color, isOnTop: document.elementFromPoint(left + 5, top + 5) === price }
  })).toEqual({ color: 'rgb(0, 0, 0)', isOnTop: true })
  expect(requests).toEqual([])
})

it('draws the styles and pictures of a goods description, scaled to the screen', async () => {
  await draw(`
    <style>.ssd-module-wrap{line-height:0}.ssd-module-wrap .w100px{width:100px;height:50.5px;background:url(//shop.example/300px.png) no-repeat}</style>
    <div class="ssd-module-wrap"><div class="w100px"></div></div>
    <p style="margin: 0 10rpx; color: var(--main, rgb(1, 2, 3))"><font color="red">手机</font></p>
    <img class="module" src="//shop.example/a.png">
    <img class='rich_text_image' src="data:image/svg+xml,%3Csvg xmlns='http://www.w3.org/2000/svg' width='900' height='90'/%3E">`, true)
  const styleOf = (selector: string, ...names: string[]) => page.locator(selector).evaluate(
    (element, wanted) => wanted.map((name) => getComputedStyle(element).getPropertyValue(name)), names,
  )
  expect(await styleOf('.w100px', 'width', 'height', 'background-image', 'background-repeat'))
    .toEqual(['50px', '25.25px', 'url("https://shop.example/300px.png")', 'no-repeat'])
  expect(await styleOf('p', 'margin-left', 'color')).toEqual(['5px', 'rgb(1, 2, 3)'])
  expect(await styleOf('font', 'color')).toEqual(['rgb(255, 0, 0)'])
  expect(await styleOf('.rich_text_image', 'width')).toEqual(['375px'])
  expect(await page.locator('.module').getAttribute('src')).toBe('https://shop.example/a.png')
})
