import { execFileSync, type ExecFileSyncOptions } from 'node:child_process'
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { chromium } from 'playwright-core'

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']

const installed = () => [
  ...(process.env.PATH ?? '').split(delimiter).flatMap((folder) => names.map((name) => join(folder, name))),
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
].find((file) => existsSync(file))

const install = () => {
  console.error('Installing Chromium, and a font for Chinese …')
  const options: ExecFileSyncOptions = { stdio: ['ignore', 'ignore', 'inherit'], env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' } }
  execFileSync('apt-get', ['update'], options)
  execFileSync('apt-get', ['install', '-y', '--no-install-recommends', 'chromium', 'fonts-noto-cjk'], options)
}

/** Path of the browser. If there is none, root on Debian gets Chromium installed; other users get an error message. */
const findChromium = () => {
  const known = process.env.CHROMIUM || installed()
  if (known) return known
  if (process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) install()
  const found = installed()
  if (!found) throw new Error('Please install Chromium (on Debian: apt-get install chromium fonts-noto-cjk), or name its program in the variable CHROMIUM.')
  return found
}

const options = () => ({
  executablePath: findChromium(),
  args: [
    '--disable-quic',
    '--use-fake-device-for-media-stream',
    '--use-fake-ui-for-media-stream',
    // The web views of phones also play videos before the first tap.
    '--autoplay-policy=no-user-gesture-required',
  ],
})

export const startChromium = () => chromium.launch(options())
/** One browser that several processes share by its address. */
export const shareChromium = () => chromium.launchServer(options())
