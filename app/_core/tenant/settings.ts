import { isRecord } from '../kernel/fields'
import type { Optional } from '../kernel/optional'

/** A setting as the hub service sends it: INVITE_ONLY "true". */
export type Setting = {
  type: string
} & Optional<{
  value: string
}>

/** The settings of a hub or a course by name: { inviteOnly: true }. A missing one is off. */
export type Settings = Record<string, boolean | number | string | undefined>

/**
 * Merges the pairs into the known settings. If a name occurs twice, the last value counts. `known` can be
 * anything, because the hub's record may have a field of that name with other content.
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
  // The service sends only strings. Anything else is kept as it is.
  if (typeof value !== 'string') return value as Settings[string]
  if (/^(true|false)$/i.test(value)) return value.toLowerCase() === 'true'
  return /^\d+$/.test(value) ? parseInt(value, 10) : value
}
