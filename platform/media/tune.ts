import { createWave } from './wave.ts'

/** The notes of a melody, as frequencies in hertz. Each note lasts half a second. */
const notes = [262, 294, 330, 262, 262, 294, 330, 262, 330, 349, 392, 392]

/** A hummed melody, used as a voice message in the demo hub's chat. */
const bytes = createWave(notes.length / 2, (time) => {
  const swell = Math.abs(Math.sin(2 * Math.PI * time))
  return 0.4 * swell * Math.sin(2 * Math.PI * notes[Math.floor(2 * time)]! * time)
})

export const tune = { id: 9081, name: 'audio-message.wav', bytes }
