import { readFileSync } from 'node:fs'

/** Reads a media file from the folder `platform/media`. */
export const readMedia = (name: string) =>
  new Uint8Array(readFileSync(new URL(name, import.meta.url)))
