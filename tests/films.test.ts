import { readFile } from 'node:fs/promises'
import { BufferSource, BufferTarget, Conversion, Input, MP4, Mp4OutputFormat, Output } from 'mediabunny'
import { expect } from 'vitest'
import type { App } from './support/app'
import { journey } from './support/journey'
import { callsTo } from './support/records'

const studio = await readFile('demo/seed/studio.mp4')

/** The demo's video, changed so that it claims another duration. Its data stay the same, so a shorter duration means a higher bit rate. */
const lasting = (seconds: number) => {
  const film = Buffer.from(studio)
  const scale = film.indexOf('mdhd') + 24
  film.writeUInt32BE(Math.round(film.readUInt32BE(scale) * 13 / seconds), scale)
  return film
}

const pickFilm = async (app: App, buffer: Buffer) => {
  const album = app.page.waitForEvent('filechooser')
  await app.tap('上传短视频(必填)')
  await (await album).setFiles({ name: 'VID_0001.mov', mimeType: 'video/quicktime', buffer })
}

journey('compresses a video before the upload, and refuses one that is longer than a minute', async ({ app, mall }) => {
  // Extends the app's timeout for a stalled encoder, because a busy machine may encode slowly.
  await app.paceTimers(9, { from: 20_000 })
  await app.login('member 7')
  await app.open('/extra/svideo/svideoRelease', { roleType: 1 })
  await pickFilm(app, lasting(70))
  await app.hear('视频最长60秒')
  await app.see('上传短视频(必填)')

  await pickFilm(app, lasting(0.4))
  await app.hear('上传成功')
  const { path, content } = mall.uploads.at(-1)!
  expect(path).toMatch(/\.mp4$/)
  expect(content.length).toBeLessThan(studio.length * 0.7)
  const sent = new Input({ source: new BufferSource(content), formats: [MP4] })
  expect(await sent.computeDuration()).toBeCloseTo(0.4, 1)
  expect(await (await sent.getPrimaryVideoTrack())!.getDisplayHeight()).toBe(768)
})

journey('blocks no other page after the author has left during the compression', async ({ app, mall }) => {
  // Phones need longer to encode a video than this machine.
  await app.page.addInitScript(() => {
    const { flush } = VideoEncoder.prototype
    VideoEncoder.prototype.flush = function () {
      return new Promise((resolve) => setTimeout(() => resolve(flush.call(this)), 1500))
    }
  })
  await app.login('member 7')
  await app.open('/extra/user/my')
  await app.tap('发布')
  await app.tap('短视频')
  const begun = app.page.waitForEvent('console', (message) => message.text().includes('视频压缩中'))
  await pickFilm(app, lasting(0.4))
  await begun
  await app.back({ now: true })
  await app.tap('确定', { now: true })
  await app.seePage('/extra/user/my')
  app.toasts.length = 0
  await app.page.waitForTimeout(4500)
  expect(app.toasts).toEqual([])
  expect(callsTo(mall, 'oss/front/upload')).toEqual([])
})

journey('removes the location from a video before the upload', async ({ app, mall }) => {
  const target = new BufferTarget()
  const conversion = await Conversion.init({
    input: new Input({ source: new BufferSource(studio), formats: [MP4] }),
    output: new Output({ format: new Mp4OutputFormat({ metadataFormat: 'udta' }), target }),
    tags: { raw: { '©xyz': '+30.2741+120.1551/' } },
  })
  await conversion.execute()
  const film = Buffer.from(target.buffer!)
  expect(film.includes('+30.2741')).toBe(true)

  await app.login('member 7')
  await app.open('/extra/svideo/svideoRelease', { roleType: 1 })
  await pickFilm(app, film)
  await app.hear('上传成功')
  const { content } = mall.uploads.at(-1)!
  expect(content.includes('+30.2741')).toBe(false)
  expect(content.length).toBeGreaterThan(film.length * 0.9)
})
