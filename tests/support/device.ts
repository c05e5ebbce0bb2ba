import { execFileSync } from 'node:child_process'
import { createVerify, generateKeyPairSync, sign } from 'node:crypto'
import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { mkdtemp, readFile, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { extname, join } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'
import type { Page, Route } from 'playwright-core'
import { afterAll, beforeAll } from 'vitest'
import type { DemoMall } from '../../demo/server'
import { dependencies } from '../../package.json'
import { journey, type Journey } from './journey'

const home = 'https://localhost'
/** Address of the server in the packed app. It stands for the demo server, whose address differs in each test. */
const mallHost = 'http://mall.phone.test'
const keys = generateKeyPairSync('rsa', { modulusLength: 2048 })
const mime: Record<string, string> = { '.html': 'text/html', '.js': 'text/javascript', '.css': 'text/css', '.png': 'image/png', '.svg': 'image/svg+xml' }

type Options = Record<string, unknown>
type System = 'android' | 'ios'
type Method = (options: Options) => unknown
interface Call { callbackId: string, pluginId: string, methodName: string, options: Options }
/** An update: the app's files by path, and the signature of the app's operator. */
interface Update { files: Record<string, string>, signature?: string }

/** Methods of each plug-in, read from its source code. Calls of any other method fail, as on a real phone. */
const headers = () => Object.keys({ ...dependencies, '@capacitor/android': '' })
  .filter((name) => existsSync(`node_modules/${name}/android`))
  .flatMap((name) => readdirSync(`node_modules/${name}`, { recursive: true }).map((file) => `node_modules/${name}/${String(file)}`))
  .filter((file) => /src\/main\/(java|kotlin)\/.*\.(java|kt)$/.test(file))
  .map((file) => readFileSync(file, 'utf8'))
  .flatMap((source) => {
    const [, marks = '', className] = /@CapacitorPlugin(?:\(([\s\S]*?)\))?(?:\s*@\w+(?:\([^)]*\))?)*\s*(?:public )?(?:final )?class (\w+)/.exec(source) ?? []
    if (!className) return []
    const own = [...source.matchAll(/@PluginMethod(?:\(([^)]*)\))?(?:\s*@\w+(?:\([^)]*\))?)*\s*(?:public void|fun) (\w+)/g)]
      .map(([, how = '', name]) => ({ name, rtype: how.includes('CALLBACK') ? 'callback' : how.includes('NONE') ? 'none' : 'promise' }))
    const shared = [
      { name: 'addListener', rtype: 'callback' }, { name: 'removeListener', rtype: 'none' },
      { name: 'removeAllListeners', rtype: 'promise' }, { name: 'checkPermissions', rtype: 'promise' }, { name: 'requestPermissions', rtype: 'promise' },
    ]
    return { name: /name = "(\w+)"/.exec(marks)?.[1] ?? className, methods: [...own, ...shared.filter(({ name }) => !own.some((method) => method.name === name))] }
  })

const bridges = {
  android: 'node_modules/@capacitor/android/capacitor/src/main/assets/native-bridge.js',
  ios: 'node_modules/@capacitor/ios/Capacitor/Capacitor/assets/native-bridge.js',
}

/** Runs in the page before the bridge: defines what the phone's web view provides. */
const webView = (system: System) => `
  globalThis.WEBVIEW_SERVER_URL = '${home}'
  globalThis.CapacitorHttpAndroidInterface = { isEnabled: () => true }
  globalThis.CapacitorNativeConfig = { httpEnabled: true }
  const post = (call) => void globalThis.toDevice(typeof call === 'string' ? call : JSON.stringify(call))
  if ('${system}' === 'android') globalThis.androidBridge = { postMessage: post }
  else globalThis.webkit = { messageHandlers: { bridge: { postMessage: post } } }
  globalThis.fromDevice = (result) => Capacitor.fromNative(result)
  globalThis.Capacitor = { PluginHeaders: ${JSON.stringify(headers())} }
`

let packed = ''
export const packedPage = () => readFileSync(join(packed, 'index.html'), 'utf8')

/** The simulated phone for the packed app. Tests decide what its plug-ins return. */
export class Device {
  /** All calls of plug-in methods, the newest at the end. */
  readonly calls: (Options & { method: string })[] = []
  /** Files on the phone or at external URLs. */
  readonly files: Record<string, Buffer> = {}
  readonly updates: Record<string, Update> = {}
  private readonly listeners = new Map<string, string>()
  private readonly bundles: Record<string, Update['files']> = {}
  private bundle?: string
  private next?: string
  private waiting?: NodeJS.Timeout
  private page!: Page

  constructor(private readonly demo: DemoMall, private readonly system: System) {}

  private readonly methods: Record<string, Method> = {
    'App.getInfo': () => ({ name: 'Lumenda', id: 'com.lumenda.app', version: '1.0.0', build: '10000' }),
    'Device.getInfo': () => ({ model: 'Pixel 8', platform: this.system, operatingSystem: this.system, osVersion: '14' }),
    'Network.getStatus': () => ({ connected: true, connectionType: 'wifi' }),
    'Geolocation.getCurrentPosition': () => ({ coords: { latitude: 30.27, longitude: 120.15 } }),
    'Camera.checkPermissions': () => ({ camera: 'granted', photos: 'granted' }),
    'Geolocation.checkPermissions': () => ({ location: 'granted', coarseLocation: 'granted' }),
    'PushNotifications.checkPermissions': () => ({ receive: 'granted' }),
    'Media.getAlbumsPath': () => ({ path: '/media' }),
    'Media.savePhoto': ({ albumIdentifier }) => albumIdentifier || this.system === 'ios' ? {} : this.fail('Album identifier required'),
    'CapacitorWechat.isInstalled': () => ({ installed: true }),
    'CapacitorHttp.request': (options) => this.request(options),
    'LiveUpdate.downloadBundle': ({ url, bundleId }) => this.download(String(url), String(bundleId)),
    'LiveUpdate.setNextBundle': ({ bundleId }) => void (this.next = String(bundleId)),
    'LiveUpdate.reload': () => this.restart(this.next),
    'LiveUpdate.ready': () => clearTimeout(this.waiting),
  }

  /** Sets the result of a method: `device.on('CapacitorBarcodeScanner.scanBarcode', () => ({ ScanResult: '…' }))` */
  on(method: string, answer: Method) {
    this.methods[method] = answer
  }

  /** Makes a plug-in call fail with this error. */
  fail(message: string, code?: string): never {
    throw Object.assign(new Error(message), { code })
  }

  callsTo(method: string) {
    return this.calls.filter((call) => call.method === method)
  }

  /** Sends an event of a plug-in to the app. */
  async happens(event: string, data: Options) {
    while (!this.listeners.has(event)) await wait(50)
    await this.tell({ callbackId: this.listeners.get(event), success: true, save: true, data })
  }

  /** Provides an update at the URL that the server's settings name. */
  publish(url: string, files: Update['files'], isSigned = true) {
    const content = Buffer.from(JSON.stringify(files))
    this.updates[url] = { files, signature: sign('sha256', isSigned ? content : Buffer.from('other'), keys.privateKey).toString('base64') }
  }

  async holds(page: Page) {
    this.page = page
    // Lets the page reach the demo server on this machine, which the browser treats as a private network.
    await page.context().grantPermissions(['local-network-access', 'geolocation'], { origin: home })
    await page.exposeFunction('toDevice', (text: string) => void this.answer(JSON.parse(text) as Call))
    await page.addInitScript({ content: webView(this.system) })
    await page.addInitScript({ path: bridges[this.system] })
    await page.route(`${home}/**`, (route) => this.serve(route))
  }

  private async answer({ callbackId, pluginId, methodName, options }: Call) {
    if (!methodName || pluginId === 'Console' || methodName.startsWith('remove')) return
    const method = `${pluginId}.${methodName}`
    if (methodName === 'addListener') return void this.listeners.set(`${pluginId}.${String(options.eventName)}`, callbackId)
    this.calls.push({ ...options, method })
    const result = await Promise.resolve().then(() => this.methods[method]?.(options))
      .then((data) => ({ success: true, data: data ?? {} }), (error: Error & { code?: string }) => ({ success: false, error: { message: error.message, code: error.code } }))
    await this.tell({ callbackId, pluginId, methodName, ...result })
  }

  private tell(result: object) {
    return this.page.evaluate((answer) => (globalThis as unknown as { fromDevice: (answer: object) => void }).fromDevice(answer), result).catch(() => {})
  }

  /** Sends a request as the phone's HTTP client does: the body is a text, or a list of form entries. */
  private async request({ url, method, data, dataType, headers: sent }: Options) {
    const form = new FormData()
    const entries = dataType === 'formData' ? data as { key: string, value: string, type: string, contentType: string, fileName: string }[] : []
    for (const { key, value, type, contentType, fileName } of entries) {
      if (type === 'string') form.append(key, value)
      else form.append(key, new Blob([Buffer.from(value, 'base64')], { type: contentType }), fileName)
    }
    const known = Object.entries(sent as Record<string, string>).filter(([name]) => !entries.length || name.toLowerCase() !== 'content-type')
    const answer = await fetch(String(url), { method: String(method), body: entries.length ? form : data as string, headers: known })
    const text = await answer.text()
    const isJson = answer.headers.get('content-type')?.includes('json')
    return { status: answer.status, url, headers: Object.fromEntries(answer.headers), data: isJson ? JSON.parse(text) as unknown : text }
  }

  private async serve(route: Route) {
    const request = route.request()
    const { pathname, searchParams } = new URL(request.url())
    const far = pathname === '/_capacitor_http_interceptor_' && searchParams.get('u')
    if (far) {
      const answer = await fetch(far, { headers: request.headers() }).catch(() => undefined)
      if (!answer) return route.abort()
      const kept = [...answer.headers].filter(([name]) => !/encoding|length/.test(name))
      return route.fulfill({ status: answer.status, headers: Object.fromEntries(kept), body: Buffer.from(await answer.arrayBuffer()) })
    }
    const path = extname(pathname) ? pathname : '/index.html'
    const body = this.files[pathname] ?? this.bundles[this.bundle ?? '']?.[path] ?? await readFile(join(packed, path)).catch(() => undefined)
    if (!body) return route.fulfill({ status: 404 })
    const isText = /html|js|css/.test(path)
    return route.fulfill({ contentType: mime[extname(path)] ?? 'application/octet-stream', body: isText ? body.toString().replaceAll(mallHost, this.demo.url) : body })
  }

  private async download(url: string, bundleId: string) {
    const update = this.updates[url] ?? this.fail('Bundle could not be downloaded.')
    const check = createVerify('sha256').update(JSON.stringify(update.files))
    const isSigned = check.verify(keys.publicKey, update.signature!, 'base64')
    if (!isSigned) this.fail('Signature verification failed.')
    await this.happens('LiveUpdate.downloadBundleProgress', { bundleId, downloadedBytes: 10, totalBytes: 10 })
    this.bundles[bundleId] = update.files
  }

  /** Starts an update, or the packed app. Returns to the packed app if the update doesn't report its start in time. */
  private restart(bundle?: string) {
    this.bundle = bundle
    clearTimeout(this.waiting)
    if (bundle) this.waiting = setTimeout(() => this.restart(), 4000)
    void this.page.goto(home).catch(() => {})
  }
}

const environment = () => {
  const { VITEST: _test, NODE_ENV: _mode, ...env } = process.env
  const publicKey = keys.publicKey.export({ type: 'spki', format: 'der' }).toString('base64')
  return {
    ...env, VITE_MALL_HOST: mallHost, VITE_WECHAT_APP: 'wx0', VITE_WECHAT_LINK: 'https://mall.phone.test/app/', VITE_WECHAT_MINI_PROGRAM: 'gh_0',
    VITE_UPDATE_KEY: publicKey, VITE_PUSH: '1', VITE_MAP_HOST: `${mallHost}/map`, VITE_MAP_TILES: `${mallHost}/map/tiles/{z}/{x}/{y}.png`,
  }
}

/** Builds the app for phones, once for all tests of a file. */
export const packApp = () => {
  beforeAll(async () => {
    packed = await mkdtemp(join(tmpdir(), 'lumenda-phone-'))
    execFileSync('npx', ['vite', 'build', '--outDir', packed, '--logLevel', 'warn'], { env: environment(), stdio: 'pipe' })
  }, 180_000)
  afterAll(() => rm(packed, { recursive: true }))
}

/** Tests the app's package for phones in a browser. Calls of plug-ins go through Capacitor's own bridge to the simulated `device`. */
export const phoneJourney = (name: string, run: (journey: Journey & { device: Device }) => Promise<void>, system: System = 'android') => {
  let device: Device
  journey(name, (parts) => run({ ...parts, device }), (demo) => {
    device = new Device(demo, system)
    return { url: home, prepare: (page) => device.holds(page) }
  })
}
