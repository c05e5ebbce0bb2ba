import { BlobSource, BufferTarget, Conversion, Input, MP4, Mp4OutputFormat, Output, QTFF, Quality } from 'mediabunny'
import { hideLoading, showLoading, toast } from './messages'
import type { PhoneError } from './phone'

/** Bits a second that do for a film that is seen on phones. These record in up to ten times as many. */
const mostBits = 3e6
/** What a film may take up in all: the longer it is, the fewer bits are left for each second. With less than the least nobody would like to look at it. */
const room = 18e6 * 8
const leastBits = 8e5
const audioBits = 2e5
const shortSide = 720

/** An encoder may come to a standstill. */
const patience = 20_000

const execute = async (conversion: Conversion) => {
  let timer: ReturnType<typeof setTimeout>
  const go = (part: number) => {
    clearTimeout(timer)
    timer = setTimeout(() => void conversion.cancel(), patience)
    showLoading(`视频压缩中 ${Math.floor(part * 100)}%`, true)
  }
  conversion.onProgress = go
  go(0)
  await conversion.execute().finally(() => {
    clearTimeout(timer)
    hideLoading()
  })
}

/** The film with so many bits a second, or only without its notes, which tell where it was made. */
const rewrite = async (film: File, input: Input, bits?: number) => {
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
  // Without its sound or its pictures it would be another film.
  if (conversion.discardedTracks.length) throw new Error('A track would be missing')
  await execute(conversion)
  return new File([target.buffer!], film.name.replace(/(\.\w+)?$/, '.mp4'), { type: 'video/mp4' })
}

/** A film as it is sent: made smaller by the phone's own encoder, or as large as it was where there is none. One that is too long is refused in words. */
export const lighten = async (film: File, longest = Infinity): Promise<File> => {
  const input = new Input({ source: new BlobSource(film), formats: [MP4, QTFF] })
  const seconds = await input.computeDuration().catch(() => 0)
  if (seconds >= longest + 1) {
    toast(`视频最长${longest}秒，请剪短后重新上传！`)
    throw { errMsg: 'chooseVideo:fail too long' } satisfies PhoneError
  }
  const bits = Math.min(mostBits, room / seconds)
  const isLight = film.size * 8 < bits * seconds * 1.1
  const smaller = isLight || bits < leastBits ? undefined : await rewrite(film, input, bits).catch(() => undefined)
  if (smaller) return smaller
  // One that stays too large isn't copied: whoever has asked for it refuses it.
  return film.size * 8 > room * 1.2 ? film : rewrite(film, input).catch(() => film)
}
