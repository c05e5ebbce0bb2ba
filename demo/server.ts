import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { setTimeout as wait } from 'node:timers/promises'
import { AnswerState } from '@/api/codes/answer'
import { answerOf, refuse, type Context, type Endpoints } from './answer'
import { areas } from './areas'
import { vendorOf } from './areas/seller'
import { readBody, type Body } from './body'
import { createMall } from './createMall'
import { act, directorPage } from './director'
import { fileOf } from './files'
import { troubleOf, type Mall } from './mall'
import { builtApp, send, type Pages } from './site'
import { bearer } from './tokens'

export interface DemoMall {
  url: string
  mall: Mall
  /** Runs one of the `Actions`, such as `act('advance', { minutes: '61' })` to move the clock. */
  act(name: string, fields?: Record<string, string>): unknown
  close(): Promise<void>
}

interface Options {
  /** 0: any free port. */
  port?: number
  /** The folder of the built app. */
  dist?: string
  now?: () => number
  /** Serves all paths that the demo server doesn't handle, by default from the built app. */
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
    get member() { return visitor() ?? refuse('请先登录', AnswerState.LoginEnded) },
    get seller() {
      const id = bearer(mall, headers.authorization, 'vendor')?.memberId
      const member = mall.members.find(({ memberId }) => memberId === id) ?? refuse('请先登录', AnswerState.LoginEnded)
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
  const carryOut = () => answerOf(trouble?.state ? () => refuse(trouble.msg ?? '操作失败', trouble.state) : handler, contextOf(mall, request, body))
  if (trouble?.twice) await carryOut()
  const answer = await carryOut()
  response.setHeader('date', new Date(mall.clock.now()).toUTCString())
  if (trouble?.late) await wait(trouble.late)
  if (trouble?.drop) request.socket.destroy()
  else send(request, response, answer)
}

const isCall = ({ method, url }: IncomingMessage) => /^\/(v1|v3|map\/v\d)\//.test(url!) || method === 'POST' && url!.startsWith('/demo/')

/** Starts a demo server with its own state, for tests or for manual use. */
export const startMall = async ({ port = 0, dist = 'dist', now, pages = () => builtApp(dist) }: Options = {}): Promise<DemoMall> => {
  const mall = createMall(now)
  const server = createServer()
  const showPage = await pages(server)
  server.on('request', async (request, response) => {
    try {
      if (isCall(request)) return await answerCall(mall, request, response)
      const file = request.url === '/demo' ? { type: 'text/html', body: directorPage(mall) } : fileOf(mall, request.url!)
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
