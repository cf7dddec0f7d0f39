const rate = 8000

/** A WAV file of so many seconds; `sound` gives the wave at a moment, from -1 to 1. */
export function createWave(seconds: number, sound: (time: number) => number) {
  const samples = Uint8Array.from(
    { length: seconds * rate },
    (_, at) => 128 + 127 * sound(at / rate),
  )
  const head = Buffer.from('RIFF....WAVEfmt ....................data....', 'ascii')
  head.writeUInt32LE(36 + samples.length, 4)
  head.writeUInt32LE(16, 16)
  // Plain samples on one channel, a byte each.
  head.writeUInt16LE(1, 20)
  head.writeUInt16LE(1, 22)
  head.writeUInt32LE(rate, 24)
  head.writeUInt32LE(rate, 28)
  head.writeUInt16LE(1, 32)
  head.writeUInt16LE(8, 34)
  head.writeUInt32LE(samples.length, 40)
  return new Uint8Array([...head, ...samples])
}
