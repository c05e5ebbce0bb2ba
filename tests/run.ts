import { execFileSync } from 'node:child_process'
import { existsSync, readdirSync, rmSync, statSync } from 'node:fs'
import { join } from 'node:path'
import type { TestProject } from 'vitest/node'
import { shareChromium } from './chromium'

declare module 'vitest' {
  interface ProvidedContext {
    /** Address of the browser that all journeys of a run share. */
    browser: string
    /** Folder of the built app. */
    dist: string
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

/** Builds the app for this run alone, so that others can go on with theirs. */
const build = () => {
  const dist = `.cache/dist-${process.pid}`
  const { VITEST: _test, NODE_ENV: _mode, ...env } = process.env
  execFileSync('npm', ['run', '-s', 'build', '--', '--outDir', dist], { stdio: 'inherit', env })
  return dist
}

/** Before all journeys: one browser, and the app as its sources are now. */
export default async (project: TestProject) => {
  const isReady = isBuilt()
  const dist = isReady ? 'dist' : build()
  const browser = await shareChromium()
  project.provide('browser', browser.wsEndpoint())
  project.provide('dist', dist)
  return async () => {
    await browser.close()
    if (!isReady) rmSync(dist, { recursive: true, force: true })
  }
}
