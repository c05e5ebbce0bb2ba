/** An endless live stream that repeats a video of twelve seconds. Each segment of the video gets the current time of the stream. */
import { readFileSync } from 'node:fs'
import type { Content } from './site'

interface Piece { content: Buffer, start: number }

const boxes = (file: Buffer) => {
  const found: { name: string, content: Buffer }[] = []
  for (let at = 0; at < file.length; at += file.readUInt32BE(at)) {
    found.push({ name: file.toString('latin1', at + 4, at + 8), content: file.subarray(at, at + file.readUInt32BE(at)) })
  }
  return found
}

/** Byte position of a segment's start time. */
const timeIn = (piece: Buffer) => piece.indexOf('tfdt') + 8

const cut = (file: Buffer) => {
  const parts = boxes(file)
  const head = Buffer.concat(parts.filter(({ name }) => name === 'ftyp' || name === 'moov').map(({ content }) => content))
  const pieces = parts.flatMap(({ name, content }, index): Piece[] =>
    name === 'moof' ? [{ content: Buffer.concat([content, parts[index + 1]!.content]), start: Number(content.readBigUInt64BE(timeIn(content))) }] : [])
  // Leaves out the last segment, which is incomplete. The film is repeated from the start time of this segment on.
  return { head, pieces: pieces.slice(0, -1), length: pieces.at(-1)!.start }
}

const film = readFileSync('demo/seed/studio.mp4')
const { head, pieces, length } = cut(film)
const seconds = 2
const listed = 4

const playlist = () => {
  // Starts with a full playlist, as if the stream had been running for some time.
  const latest = Math.floor(performance.now() / 1000 / seconds) + listed
  const numbers = Array.from({ length: listed }, (_, index) => latest - listed + index)
  return [
    '#EXTM3U', '#EXT-X-VERSION:7', `#EXT-X-TARGETDURATION:${seconds + 1}`, `#EXT-X-MEDIA-SEQUENCE:${numbers[0]}`, '#EXT-X-MAP:URI="/video/studio-head.mp4"',
    ...numbers.flatMap((number) => [`#EXTINF:${seconds}.0,`, `/video/studio-${number}.m4s`]), '',
  ].join('\n')
}

const piece = (number: number) => {
  const { content, start } = pieces[number % pieces.length]!
  const copy = Buffer.from(content)
  copy.writeBigUInt64BE(BigInt(Math.floor(number / pieces.length) * length + start), timeIn(copy))
  return copy
}

/** Returns a file below `/video/`: the playlist of the live stream, one of its segments, or the whole video for replays. */
export const streamFile = (url: string): Content | undefined => {
  if (/^\/video\/gone/.test(url)) return { type: 'text/plain', status: 404, body: 'The stream is gone' }
  if (/^\/video\/live.*\.m3u8/.test(url)) return { type: 'application/vnd.apple.mpegurl', body: playlist() }
  if (url.startsWith('/video/studio.mp4')) return { type: 'video/mp4', body: film }
  if (url.startsWith('/video/studio-head')) return { type: 'video/mp4', body: head }
  const [, number] = /^\/video\/studio-(\d+)/.exec(url) ?? []
  return number ? { type: 'video/mp4', body: piece(Number(number)) } : undefined
}
