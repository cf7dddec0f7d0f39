import { readFileSync } from 'node:fs'

/** Reads a file of this folder. */
export const readMedia = (name: string) =>
  new Uint8Array(readFileSync(new URL(name, import.meta.url)))
