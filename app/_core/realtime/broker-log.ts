import { withoutCredentials } from '../kernel/credentials'
import { isRecord } from '../kernel/fields'

/** true: the console; false: nothing. */
export type Debug = boolean | ((entry: unknown) => void)

const mask = '********'

/** The log of one connection. It is silent until it is given a logger, and never holds a token. */
export function createBrokerLog(format: (record: unknown) => unknown = (record) => record) {
  let logger: ((entry: unknown) => void) | undefined

  return {
    use(debug: Debug) {
      if (typeof debug === 'function') logger = debug
      if (typeof debug === 'boolean') logger = debug ? console.log : undefined
    },

    /** A frame or an event of the transport, between its markers. */
    entry(marker: string, record?: unknown) {
      logger?.(`\n[ ${marker} ]`)
      logger?.(format(forReading(record)))
      logger?.(`[ END ${marker} ]\n\n`)
    },

    /** One of the client's own, which may be the text of a whole frame. */
    line: (text: string) =>
      logger?.(withoutCredentials(text.replace(/(authorization:).*/gi, `$1${mask}`))),
  }
}

export type BrokerLog = ReturnType<typeof createBrokerLog>

function forReading(value: unknown): unknown {
  if (ArrayBuffer.isView(value)) return '[ collapsed ]'
  if (!isRecord(value)) return withoutCredentials(value)
  return Object.fromEntries(
    Object.entries(value).map(([name, field]) => [
      name,
      name.toLowerCase() === 'authorization' ? mask : forReading(field),
    ]),
  )
}
