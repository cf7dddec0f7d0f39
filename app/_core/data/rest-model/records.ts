import { reactive } from 'vue'
import type { Fields } from '../../kernel/fields'
import { isPending, whilePending } from './pending'
import type { Call, Requests } from './requests'
import type { RestRecord } from './types'

export interface RecordOptions<T> {
  /** The initial values of a record's fields. */
  defaults?: Partial<T>
  /** For each field that the app needs in another form: converts its value in a response. */
  map?: { [Field in keyof T]?: (value: T[Field], record: RestRecord<T>) => T[Field] }
  /** If false, a new record is posted as an object, not as a list with one item. */
  convertToArray?: boolean
}

/** Creates the records of a model: new ones, and those from responses. */
export function createRecords<T extends object>(
  { send, askRecord, write, actions, ownKey, ownField }: Requests<T>,
  { defaults, map = {}, convertToArray = true }: RecordOptions<T>,
  ownOperations: object = {},
) {
  const createSaveCall = (values: Fields): Call =>
    values[ownKey]
      ? { method: 'PUT', values, body: values }
      : { method: 'POST', values, body: convertToArray ? [values] : values, settings: actions.post }

  const read = async (call: Call) => receive(await askRecord(call))
  const save = async (call: Call) => (await write(call)).map(receive)[0]

  const operations = {
    get $pending() {
      return isPending(this)
    },
    save(this: Fields) {
      return whilePending(this, save(createSaveCall(this)))
    },
    destroy(this: Fields) {
      const body = this[ownKey] ? this : [this]
      const call = { method: 'DELETE', values: this, body, settings: actions.delete }
      return whilePending(this, send(call))
    },
  }
  Object.assign(operations, ownOperations)

  const create = (fields: object) =>
    reactive(Object.assign(Object.create(operations), structuredClone(defaults), fields))

  function receive(item: object): RestRecord<T> {
    // Make the record reactive first: the functions that `map` adds may keep it and change it later.
    const record = create(item)
    if (record[ownField]) record[ownKey] = record[ownField]
    for (const field in map) record[field] = map[field]!(record[field], record)
    return record
  }

  return { create: create as (fields: object) => RestRecord<T>, receive, read }
}

export type Records<T extends object> = ReturnType<typeof createRecords<T>>
