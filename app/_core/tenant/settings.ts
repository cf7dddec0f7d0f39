import { isRecord } from '../kernel/fields'
import type { Optional } from '../kernel/optional'

/** A switch as the hub service lists it: INVITE_ONLY "true". */
export type Setting = {
  type: string
} & Optional<{
  value: string
}>

/** The switches of a hub or a course by name: { inviteOnly: true }. One that is absent is off. */
export type Settings = Record<string, boolean | number | string | undefined>

/**
 * Puts the pairs into the settings; of two with one name, the later that has a value counts. The record
 * of a hub may have come with a field of that name that holds something else.
 */
export function foldSettings(pairs: Setting[], known?: unknown): Settings {
  const settings = isRecord(known) ? (known as Settings) : {}
  for (const { type, value } of pairs)
    settings[nameOf(type)] = valueOf(value) ?? settings[nameOf(type)]
  return settings
}

const nameOf = (type: string) =>
  type.toLowerCase().replace(/_+([^_])/g, (_, letter) => letter.toUpperCase())

function valueOf(value: unknown) {
  // The service sends texts only; anything else is kept as it comes.
  if (typeof value !== 'string') return value as Settings[string]
  if (/^(true|false)$/i.test(value)) return value.toLowerCase() === 'true'
  return /^\d+$/.test(value) ? parseInt(value, 10) : value
}
