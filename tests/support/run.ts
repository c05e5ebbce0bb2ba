import { existsSync, readdirSync, statSync } from 'node:fs'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { join } from 'node:path'
import type { TestProject } from 'vitest/node'
import { shareChromium } from './chromium'
import { serveSources } from './sources'

declare module 'vitest' {
  interface ProvidedContext {
    /** Address of the browser that all journeys of a run share. */
    browser: string
    /** Address of a server that serves the app from its sources. Undefined if the built app is up to date. */
    sources?: string
  }
}

const filesOf = (path: string) =>
  statSync(path).isFile() ? [path] : readdirSync(path, { recursive: true }).map((file) => join(path, String(file)))

const isBuilt = () => {
  if (!existsSync('dist/index.html')) return false
  const { mtimeMs } = statSync('dist/index.html')
  return ['src', 'public', 'build', 'demo/phone.ts', 'index.html', 'package-lock.json', 'vite.config.ts'].flatMap(filesOf)
    .every((file) => statSync(file).mtimeMs < mtimeMs)
}

/** Runs before all browser tests: starts one browser, and serves the app from its sources unless the built app is up to date. */
export default async (project: TestProject) => {
  const browser = await shareChromium()
  project.provide('browser', browser.wsEndpoint())
  if (isBuilt()) return () => browser.close()

  const vite = await serveSources()
  const server = createServer(vite.middlewares).listen(0)
  project.provide('sources', `http://localhost:${(server.address() as AddressInfo).port}`)
  return async () => {
    await browser.close()
    server.closeAllConnections()
    server.close()
    await vite.close()
  }
}
