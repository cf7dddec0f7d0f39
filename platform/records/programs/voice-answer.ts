import { createWave } from '../../media/wave.ts'

/** Two seconds of humming, as an example of a recorded answer. */
const hum = createWave(2, (time) => 0.15 * Math.sin(2 * Math.PI * 212 * time))

export const voiceAnswer = { id: 9071, name: 'voice.wav', bytes: hum }
