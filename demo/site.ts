import { readFile } from 'node:fs/promises'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { extname, join, normalize } from 'node:path'
import { gzipSync } from 'node:zlib'

const types: Record<string, string> = {
  '.html': 'text/html', '.js': 'text/javascript', '.css': 'text/css', '.json': 'application/json', '.svg': 'image/svg+xml',
  '.png': 'image/png', '.jpg': 'image/jpeg', '.webp': 'image/webp', '.ico': 'image/x-icon', '.woff2': 'font/woff2', '.wasm': 'application/wasm',
  '.mp3': 'audio/mpeg', '.mp4': 'video/mp4', '.webm': 'video/webm',
}

export interface Content { type: string, body: string | Buffer, status?: number, cache?: string }

const isText = (type: string) => /text|json|javascript|svg/.test(type)

/** Sends a response. Compresses long texts, and sends only the requested range of a video. */
export const send = (request: IncomingMessage, response: ServerResponse, { type, body, status = 200, cache = 'no-cache' }: Content) => {
  const whole = Buffer.isBuffer(body) ? body : Buffer.from(body)
  const isPacked = isText(type) && whole.length > 1000 && String(request.headers['accept-encoding']).includes('gzip')
  const [, from, to] = (!isText(type) && /^bytes=(\d+)-(\d*)/.exec(request.headers.range ?? '')) || []
  // Browsers repeat a request if the connection was used before and breaks. New connections prevent that for requests that may change data.
  if (request.method !== 'GET') response.shouldKeepAlive = false
  const content = isPacked ? gzipSync(whole) : from ? whole.subarray(Number(from), to ? Number(to) + 1 : undefined) : whole
  response.writeHead(from ? 206 : status, {
    'content-length': content.length,
    'content-type': isText(type) ? `${type}; charset=utf-8` : type,
    'cache-control': cache,
    ...isPacked && { 'content-encoding': 'gzip', 'vary': 'accept-encoding' },
    ...from && { 'content-range': `bytes ${from}-${Number(from) + content.length - 1}/${whole.length}` },
  })
  response.end(content)
}

export type Pages = (request: IncomingMessage, response: ServerResponse) => void

/** Serves the built app. Paths without a file extension are pages of the app. */
export const builtApp = (dist: string): Pages => async (request, response) => {
  const path = normalize(decodeURIComponent(new URL(request.url!, 'http://mall').pathname))
  const file = extname(path) ? path : '/index.html'
  const body = await readFile(join(dist, file)).catch(() => undefined)
  if (!body) return send(request, response, { status: 404, type: 'text/plain', body: `There is no ${file} in ${dist}: has the app been built?` })
  // These names contain a hash of the content, so the files never change.
  const cache = file.startsWith('/assets/') ? 'public, max-age=31536000, immutable' : undefined
  send(request, response, { type: types[extname(file)] ?? 'application/octet-stream', body, cache })
}
