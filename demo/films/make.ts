/**
 * Renders the demo's short videos: all with `npx tsx demo/films/make.ts`, or some with `npx tsx demo/films/make.ts phone tent`.
 * The command draws each frame in Chromium and needs `ffmpeg` (on Debian: `apt-get install ffmpeg`) to encode the videos.
 */
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { startChromium } from '../../tests/support/chromium'
import { films, filmPicture, filmSeconds } from '../pictures/film'

const perSecond = 15
const names = process.argv.slice(2)
const browser = await startChromium()

const make = async (name: string) => {
  const page = await browser.newPage({ viewport: { width: 360, height: 640 } })
  await page.setContent('<style>body { margin: 0 } svg { width: 100vw; height: 100vh }</style>')
  const options = '-crf 35 -preset veryslow -bf 8 -b_strategy 2 -pix_fmt yuv420p -movflags +faststart'
  const encoder = spawn('ffmpeg', [...`-v error -y -f image2pipe -framerate ${perSecond} -i - -c:v libx264 ${options}`.split(' '), `demo/films/${name}.mp4`], { stdio: ['pipe', 'inherit', 'inherit'] })
  for (let frame = 0; frame < filmSeconds * perSecond; frame += 1) {
    await page.evaluate((drawing) => void (document.body.innerHTML = drawing), String(filmPicture(name, frame / perSecond).body))
    encoder.stdin.write(await page.screenshot())
  }
  encoder.stdin.end()
  await once(encoder, 'close')
  await page.close()
}

for (const name of names.length ? names : Object.keys(films)) await make(name)
await browser.close()
