import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { setTimeout as wait } from 'node:timers/promises'
import { answerOf, refuse, type Context, type Endpoints } from './answer'
import { areas } from './areas'
import { vendorOf } from './areas/seller'
import { readBody, type Body } from './body'
import { act, directorPage } from './director'
import { createMall, troubleOf, type Mall } from './mall'
import { builtApp, send, type Content, type Pages } from './site'
import { bearer } from './tokens'

export interface DemoMall {
  url: string
  mall: Mall
  /** Makes happen what the other side does, such as `act('advance', { minutes: '61' })`. */
  act(name: string, fields?: Record<string, string>): unknown
  close(): Promise<void>
}

interface Options {
  /** 0 takes a free one. */
  port?: number
  /** The folder of the built app. */
  dist?: string
  now?: () => number
  /** Serves all that isn't the mall's: by itself the built app. */
  pages?: (server: Server) => Pages | Promise<Pages>
}

const endpoints: Endpoints = Object.assign({}, ...areas.map((area) => area.endpoints))

const contextOf = (mall: Mall, { headers }: IncomingMessage, body: Body): Context => {
  const visitor = () => {
    const id = bearer(mall, headers.authorization, 'member')?.memberId
    return mall.members.find(({ memberId }) => memberId === id)
  }
  return {
    mall,
    ...body,
    headers,
    origin: `http://${headers.host}`,
    now: mall.clock.now(),
    get visitor() { return visitor() },
    get member() { return visitor() ?? refuse('请先登录', 266) },
    get seller() {
      const id = bearer(mall, headers.authorization, 'vendor')?.memberId
      const member = mall.members.find(({ memberId }) => memberId === id) ?? refuse('请先登录', 266)
      return { storeId: 0, ...vendorOf(mall, member), member }
    },
  }
}

const answerCall = async (mall: Mall, request: IncomingMessage, response: ServerResponse) => {
  const { pathname, searchParams } = new URL(request.url!, 'http://mall')
  const method = request.method!
  const path = pathname.slice(1)
  const body = await readBody(request)
  body.data = { ...Object.fromEntries(searchParams), ...body.data }
  mall.requests = [...mall.requests.slice(-499), { method, path, data: body.data, headers: request.headers, time: mall.clock.now() }]

  const trouble = troubleOf(mall, path, body.data)
  const handler = path.startsWith('demo/')
    ? () => act(mall, path.slice(5), body.data)
    : endpoints[`${method} ${path}`] ?? endpoints[`ANY ${path}`]
  if (!handler) {
    mall.unanswered.push(`${method} ${path}`)
    return send(request, response, { status: 404, type: 'text/plain', body: `The demo mall has no ${method} ${path}` })
  }
  const { type, body: answer } = await answerOf(trouble?.state ? () => refuse(trouble.msg ?? '操作失败', trouble.state) : handler, contextOf(mall, request, body))
  if (trouble?.late) await wait(trouble.late)
  if (trouble?.drop) request.socket.destroy()
  else send(request, response, { type, body: answer })
}

/** Until the pictures are there. */
const grey: Content = { type: 'image/svg+xml', body: '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1 1"><path fill="#dde3e0" d="M0 0h1v1H0z"/></svg>' }
const { picture, voice } = await import('./pictures' as string).catch(() => ({ picture: () => grey, voice: () => undefined })) as
  { picture: (path: string) => Content, voice: (path: string) => Content | undefined }

/** Pictures are drawn when they are asked for; uploads lie in memory. */
const fileOf = (mall: Mall, path: string): Content | undefined => {
  const upload = mall.uploads.find((file) => file.path === path)
  if (upload) return { type: upload.type, body: upload.content }
  if (/^\/mobile\/.*\.mp3$/.test(path)) return voice(path)
  return /^\/(mobile|images)\//.test(path) ? { ...picture(path), cache: 'max-age=3600' } : undefined
}

const isCall = ({ method, url }: IncomingMessage) => /^\/(v1|v3|map)\//.test(url!) || method === 'POST' && url!.startsWith('/demo/')

/** Opens a mall with a state of its own, for a test or for a person. */
export const startMall = async ({ port = 0, dist = 'dist', now, pages = () => builtApp(dist) }: Options = {}): Promise<DemoMall> => {
  const mall = createMall(now)
  const server = createServer()
  const showPage = await pages(server)
  server.on('request', async (request, response) => {
    try {
      if (isCall(request)) return await answerCall(mall, request, response)
      const path = decodeURIComponent(request.url!)
      const file = path === '/demo' ? { type: 'text/html', body: directorPage(mall) } : fileOf(mall, path)
      if (file) send(request, response, file)
      else await showPage(request, response)
    } catch (error) {
      mall.unanswered.push(`${request.method} ${request.url} failed: ${String(error)}`)
      console.error(request.method, request.url, error)
      send(request, response, { status: 500, type: 'text/plain', body: String(error) })
    }
  })
  mall.io.attach(server)
  await new Promise<void>((resolve, reject) => server.once('error', reject).listen(port, resolve))
  return {
    url: `http://localhost:${(server.address() as AddressInfo).port}`,
    mall,
    act: (name, fields) => act(mall, name, fields),
    close: async () => {
      server.closeAllConnections()
      await mall.io.close()
    },
  }
}
