const rate = 8000

/** Two seconds of a soft hum, as a WAV file: it stands for what somebody once recorded. */
function hum() {
  const sound = Uint8Array.from({ length: 2 * rate }, (_, at) => 128 + 20 * Math.sin(at / 6))
  const head = Buffer.from('RIFF....WAVEfmt ....................data....', 'ascii')
  head.writeUInt32LE(36 + sound.length, 4)
  head.writeUInt32LE(16, 16)
  // Plain samples on one channel, a byte each.
  head.writeUInt16LE(1, 20)
  head.writeUInt16LE(1, 22)
  head.writeUInt32LE(rate, 24)
  head.writeUInt32LE(rate, 28)
  head.writeUInt16LE(1, 32)
  head.writeUInt16LE(8, 34)
  head.writeUInt32LE(sound.length, 40)
  return new Uint8Array([...head, ...sound])
}

export const voiceAnswer = { id: 9071, name: 'voice.wav', bytes: hum() }
