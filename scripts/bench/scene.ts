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

/** The simulated phone and the services that a benchmark scenario uses. Each run gets new ones. */
export interface Stage {
  /** The simulated phone on which the scenario runs. Its caches are empty. */
  phone: Phone
  /** The local platform in its initial state. */
  platform: Platform
  /** Opens another simulated phone with the same speed. */
  openPhone(): Promise<Phone>
}

/**
 * The options of scenarios that measure memory. Memory does not depend on the phone's speed, and one run is
 * exact enough. But the scenario must repeat its actions many times, because only then does a leak show.
 */
export const forMemory = { slowdown: 1, runs: 1 }

export interface Scene {
  about: string
  /** How many times slower the simulated phone is than the machine that runs the benchmark. */
  slowdown: number
  /** Whether a member is signed in on the simulated phone. */
  isMember?: boolean
  /** The time in ms that the network adds to each response of a service. */
  latency?: number
  /** How often the scenario runs, if the default takes too long or is not exact enough. */
  runs?: number
  /** Runs the scenario once. Returns the measured figures by their description. */
  measure(stage: Stage): Promise<Record<string, Figure>>
}
