import { reactive } from 'vue'
import { type Fields, isRecord } from '../../kernel/fields'
import { isPending, whilePending } from './pending'
import type { Requests } from './requests'
import type { RestRecord } from './types'

export interface RecordOptions<T> {
  /** What a record holds until it is told otherwise. */
  defaults?: Partial<T>
  /** How the app reads a field of a record that arrives. */
  map?: { [Field in keyof T]?: (value: T[Field], record: T) => T[Field] }
  /** false: a new record is posted by itself, not in a list. */
  convertToArray?: boolean
}

/** Makes the records of one model, new ones and those that arrive. */
export function createRecords<T extends object>(
  { send, ownKey, ownField }: Requests,
  { defaults, map = {}, convertToArray = true }: RecordOptions<T>,
) {
  const actions = {
    get $pending() {
      return isPending(this)
    },
    save(this: Fields) {
      const isNew = !this[ownKey]
      const body = isNew && convertToArray ? [this] : this
      return whilePending(this, send(isNew ? 'POST' : 'PUT', this, body).then(receiveOne))
    },
    destroy(this: Fields) {
      return whilePending(this, send('DELETE', this, this[ownKey] ? this : [this]))
    },
  }

  const make = (fields: object) =>
    Object.assign(Object.create(actions), structuredClone(defaults), fields)

  function receive(item: object): RestRecord<T> {
    const record = make(item)
    if (record[ownField]) record[ownKey] = record[ownField]
    for (const field in map) record[field] = map[field]!(record[field], record)
    return reactive(record)
  }

  /** An answer without a record gives an empty one, which a screen can show. */
  const receiveOne = (answer: unknown) => {
    const item = Array.isArray(answer) ? answer[0] : answer
    return receive(isRecord(item) ? item : {})
  }

  return { create: (fields: object): RestRecord<T> => reactive(make(fields)), receive, receiveOne }
}

export type Records<T extends object> = ReturnType<typeof createRecords<T>>
