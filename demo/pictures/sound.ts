import type { Picture } from './shapes'

const rate = 22050
/** Two notes of a bell, each with its frequency in Hz and its start in seconds. */
const notes = [[880, 0], [1318.5, 0.13]]

/** The sound of a new message, as a WAV file. */
export const bell = (): Picture => {
  const length = Math.round(rate * 0.7)
  const body = Buffer.alloc(44 + length * 2)
  body.write('RIFF')
  body.writeUInt32LE(36 + length * 2, 4)
  body.write('WAVEfmt ', 8)
  body.writeUInt32LE(16, 16)
  body.writeUInt16LE(1, 20)
  body.writeUInt16LE(1, 22)
  body.writeUInt32LE(rate, 24)
  body.writeUInt32LE(rate * 2, 28)
  body.writeUInt16LE(2, 32)
  body.writeUInt16LE(16, 34)
  body.write('data', 36)
  body.writeUInt32LE(length * 2, 40)
  for (let at = 0; at < length; at++) {
    const wave = notes.reduce((sum, [frequency, start]) => {
      const time = at / rate - start
      if (time < 0) return sum
      const tone = Math.sin(2 * Math.PI * frequency * time) + 0.3 * Math.sin(4 * Math.PI * frequency * time)
      return sum + tone * Math.min(1, time * 300) * Math.exp(-time * 9)
    }, 0)
    body.writeInt16LE(Math.round(wave * 9000), 44 + at * 2)
  }
  return { type: 'audio/wav', body }
}
