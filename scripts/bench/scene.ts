import type { Platform } from '../../platform/platform.ts'
import type { Phone } from './phone.ts'

export interface Figure {
  value: number
  unit: string
  decimals: number
}

const figure = (unit: string, decimals: number) => (value: number) => ({ value, unit, decimals })
export const ms = figure('ms', 0)
export const kilobytes = figure('KB', 1)
export const megabytes = figure('MB', 1)
export const times = figure('times', 1)

/** Each run has a new one. */
export interface Stage {
  /** Its caches are empty. */
  phone: Phone
  /** As on its first day. */
  platform: Platform
  /** One more, as slow as the first. */
  openPhone(): Promise<Phone>
}

/** Memory is the same in every run and at any speed, and it takes many rounds to see it grow. */
export const forMemory = { slowdown: 1, runs: 1 }

export interface Scene {
  about: string
  /** How many times slower than this machine the phone is. */
  slowdown: number
  /** The phone has a stored session. */
  isMember?: boolean
  /** What the network adds to every answer of a service, in ms. */
  latency?: number
  /** Where the usual number would take too long, or tell too little. */
  runs?: number
  /** One run; its figures by what they tell. */
  measure(stage: Stage): Promise<Record<string, Figure>>
}
