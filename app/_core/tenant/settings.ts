import { isRecord } from '../kernel/fields'
import type { Optional } from '../kernel/optional'

/** A setting as the hub service sends it, such as the type "INVITE_ONLY" with the value "true". */
export type Setting = {
  type: string
} & Optional<{
  value: string
}>

/**
 * The settings of a hub or a course by name, such as { inviteOnly: true }. A setting that is missing is
 * turned off.
 */
export type Settings = Record<string, boolean | number | string | undefined>

/**
 * Adds settings from the service to the known ones. If a name occurs twice, the last value counts. `known` is
 * ignored if it is no record, because the service may send a field of that name with other content.
 */
export function addSettings(pairs: Setting[], known?: unknown): Settings {
  const settings = isRecord(known) ? (known as Settings) : {}
  for (const { type, value } of pairs)
    settings[nameOf(type)] = valueOf(value) ?? settings[nameOf(type)]
  return settings
}

const nameOf = (type: string) =>
  type.toLowerCase().replace(/_+([^_])/g, (_, letter) => letter.toUpperCase())

function valueOf(value: unknown) {
  // Keep the value of a setting that is not a string, although the service should send only strings.
  if (typeof value !== 'string') return value as Settings[string]
  if (/^(true|false)$/i.test(value)) return value.toLowerCase() === 'true'
  return /^\d+$/.test(value) ? parseInt(value, 10) : value
}
