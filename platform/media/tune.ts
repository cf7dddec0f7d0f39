const rate = 8000
const secondsPerNote = 0.5
/** In hertz. */
const notes = [262, 294, 330, 262, 262, 294, 330, 262, 330, 349, 392, 392]

function sample(index: number) {
  const time = index / rate
  const place = time / secondsPerNote
  const swell = Math.sin(Math.PI * (place % 1))
  return 128 + 60 * swell * Math.sin(2 * Math.PI * notes[Math.floor(place)]! * time)
}

/** A few hummed bars, as a WAV file of one channel and eight bits. */
function hum() {
  const sound = Uint8Array.from({ length: notes.length * secondsPerNote * rate }, (_, index) =>
    sample(index),
  )
  const head = Buffer.alloc(44)
  head.write('RIFF')
  head.writeUInt32LE(36 + sound.length, 4)
  head.write('WAVEfmt ', 8)
  head.writeUInt32LE(16, 16)
  head.writeUInt16LE(1, 20)
  head.writeUInt16LE(1, 22)
  head.writeUInt32LE(rate, 24)
  head.writeUInt32LE(rate, 28)
  head.writeUInt16LE(1, 32)
  head.writeUInt16LE(8, 34)
  head.write('data', 36)
  head.writeUInt32LE(sound.length, 40)
  return new Uint8Array(Buffer.concat([head, sound]))
}

export const tune = hum()
