const rate = 8000

/** Creates a WAV file. `sound` returns the amplitude, from -1 to 1, at a time in seconds. */
export function createWave(seconds: number, sound: (time: number) => number) {
  const samples = Uint8Array.from(
    { length: seconds * rate },
    (_, at) => 128 + 127 * sound(at / rate),
  )
  const head = Buffer.from('RIFF....WAVEfmt ....................data....', 'ascii')
  head.writeUInt32LE(36 + samples.length, 4)
  head.writeUInt32LE(16, 16)
  // The file's header declares uncompressed samples in mono, with 8 bits each.
  head.writeUInt16LE(1, 20)
  head.writeUInt16LE(1, 22)
  head.writeUInt32LE(rate, 24)
  head.writeUInt32LE(rate, 28)
  head.writeUInt16LE(1, 32)
  head.writeUInt16LE(8, 34)
  head.writeUInt32LE(samples.length, 40)
  return new Uint8Array([...head, ...samples])
}
