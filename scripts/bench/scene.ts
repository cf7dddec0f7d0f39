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

/** What a scene works with. Each run gets a new one. */
export interface Stage {
  /** The phone that the scene uses. Its caches are empty. */
  phone: Phone
  /** The local platform in its initial state. */
  platform: Platform
  /** Opens another phone with the same speed. */
  openPhone(): Promise<Phone>
}

/**
 * For scenes that measure memory. It does not depend on the speed and hardly differs between runs, but growth
 * shows only after many rounds.
 */
export const forMemory = { slowdown: 1, runs: 1 }

export interface Scene {
  about: string
  /** How many times slower than this machine the phone is. */
  slowdown: number
  /** Whether a member is signed in on the phone. */
  isMember?: boolean
  /** The time in ms that the network adds to each response of a service. */
  latency?: number
  /** The number of runs, if the default takes too long or is not exact enough. */
  runs?: number
  /** Performs one run. Returns the measured figures by their description. */
  measure(stage: Stage): Promise<Record<string, Figure>>
}
