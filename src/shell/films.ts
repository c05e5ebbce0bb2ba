import { BlobSource, BufferTarget, Conversion, Input, MP4, Mp4OutputFormat, Output, QTFF, Quality } from 'mediabunny'
import { hideLoading, showLoading, toast } from './messages'
import { stack, topPage } from './pages'
import type { PhoneError } from './phone'
import { keepScreenOn } from './screen'

/** Highest bit rate in bits per second: enough for a video on a phone's screen. Phones record at up to ten times as much. */
const mostBits = 3e6
/** Size in bits to which videos are compressed. The longer a video, the lower its bit rate; below `leastBits` the video would look too poor. */
const room = 18e6 * 8
const leastBits = 8e5
const audioBits = 2e5
const shortSide = 720

/** Time in ms without progress after which a conversion is cancelled, because an encoder may hang. */
const patience = 20_000

/** Converts a video. Stops once the user has left the page: the progress would block the next page. */
const execute = async (conversion: Conversion, isLeft: () => boolean) => {
  let timer: ReturnType<typeof setTimeout>
  const go = (part: number) => {
    clearTimeout(timer)
    if (isLeft()) return void conversion.cancel()
    timer = setTimeout(() => void conversion.cancel(), patience)
    showLoading(`视频压缩中 ${Math.floor(part * 100)}%`, true)
  }
  conversion.onProgress = go
  go(0)
  keepScreenOn('conversion', true)
  await conversion.execute().finally(() => {
    clearTimeout(timer)
    hideLoading()
    keepScreenOn('conversion', false)
  })
}

/** Re-encodes a video at the given bit rate. Without a bit rate, only removes the metadata, which contains the place of the recording. */
const rewrite = async (film: File, input: Input, isLeft: () => boolean, bits?: number) => {
  const target = new BufferTarget()
  const conversion = await Conversion.init({
    input,
    output: new Output({ format: new Mp4OutputFormat(), target }),
    tracks: 'primary',
    showWarnings: false,
    tags: {},
    video: bits ? async (track) => {
      const [width, height] = await Promise.all([track.getDisplayWidth(), track.getDisplayHeight()])
      const side = Math.min(shortSide, width, height)
      return { codec: 'avc', frameRate: 30, quality: new Quality({ bitrate: bits - audioBits }), ...width < height ? { width: side } : { height: side } }
    } : undefined,
  })
  // Rejects a video that would lose its sound or picture: the library drops tracks that it can't convert.
  if (conversion.discardedTracks.length) throw new Error('A track would be missing')
  await execute(conversion, isLeft)
  return new File([target.buffer!], film.name.replace(/(\.\w+)?$/, '.mp4'), { type: 'video/mp4' })
}

/** Prepares a video for upload: compresses it, if the phone has an encoder. If the video is longer than `longest` seconds, shows a message and rejects. */
export const lighten = async (film: File, longest = Infinity): Promise<File> => {
  const page = topPage()
  const isLeft = () => page !== undefined && !stack.includes(page)
  const input = new Input({ source: new BlobSource(film), formats: [MP4, QTFF] })
  const seconds = await input.computeDuration().catch(() => 0)
  if (seconds >= longest + 1) {
    toast(`视频最长${longest}秒，请剪短后重新上传！`)
    throw { errMsg: 'chooseVideo:fail too long' } satisfies PhoneError
  }
  const bits = Math.min(mostBits, room / seconds)
  const isLight = film.size * 8 < bits * seconds * 1.1
  const smaller = isLight || bits < leastBits ? undefined : await rewrite(film, input, isLeft, bits).catch(() => undefined)
  if (smaller || isLeft()) return smaller ?? film
  // A video that is still too large is returned unchanged: the caller rejects it.
  return film.size * 8 > room * 1.2 ? film : rewrite(film, input, isLeft).catch(() => film)
}
