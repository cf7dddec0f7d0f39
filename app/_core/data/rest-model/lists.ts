import { reactive } from 'vue'
import { isRecord, pickFields } from '../../kernel/fields'
import { isPending, whilePending } from './pending'
import type { Records } from './records'
import type { Call, Requests } from './requests'
import type { ListSaving, RestList, RestRecord } from './types'

/** Returns the fields of a list that are not its records: the pagination and the path parameters. */
const fieldsOf = (list: object) => pickFields(list, (name) => !/^\d+$/.test(name))

/** Creates the lists of a model: new ones, and those from responses. */
export function createLists<T extends object, Params extends object>(
  { send, askList, write, actions, parentKeys }: Requests<T>,
  { receive }: Records<T>,
  ownOperations: object = {},
) {
  type List = RestList<T, Params>

  /**
   * Prepares a request that saves or deletes a list. The records become the body, and the other fields of the
   * list provide the parameters of the URL.
   */
  const buildListPayload = (list: List, records = [...list]) => ({
    values: fieldsOf(list),
    body: records,
    settings: actions.query,
  })

  const operations = {
    get $pending() {
      return isPending(this)
    },
    async query(this: List, params: Params) {
      const page = await whilePending(this, query(params))
      for (const record of page) {
        // Store the list as a non-enumerable field of each record, so that JSON and copies of the record
        // don't contain it.
        Object.defineProperty(record, '$$array', { value: this, configurable: true })
      }
      this.push(...page)
      Object.assign(this, fieldsOf(page))
      return page
    },
    async save(this: List, { isUpdate }: ListSaving = {}) {
      const call = { method: isUpdate ? 'PUT' : 'POST', ...buildListPayload(this) }
      return (await whilePending(this, write(call))).map(receive)
    },
    async remove(this: List, records: RestRecord<T>[] = [...this]) {
      await whilePending(this, send({ method: 'DELETE', ...buildListPayload(this, records) }))
      records.forEach(removeFromList)
    },
    reset(this: List) {
      this.length = 0
    },
  }
  Object.setPrototypeOf(Object.assign(operations, ownOperations), Array.prototype)

  const make = (records: RestRecord<T>[], fields: object = {}): List =>
    reactive(Object.assign(Object.setPrototypeOf([...records], operations), fields))

  const parentKeysOf = (holder: object) => pickFields(holder, (name) => parentKeys.includes(name))

  async function read(call: Call) {
    const items = await askList(call)
    return make(items.map(receive), { ...fieldsOf(items), ...parentKeysOf(call.values) })
  }

  const query = (params: Params) => read({ method: 'GET', values: params, settings: actions.query })

  const nestedRecord = (item: object, holder: object) =>
    receive({ ...parentKeysOf(holder), ...item })

  /**
   * Turns the items of a record's field into a list of this model. Ignores invalid items: the HTTP client
   * checks only the records of a response, not the lists within them.
   */
  function nested(items: unknown, holder: object) {
    const records = Array.isArray(items) ? items.filter(isRecord) : []
    return make(
      records.map((item) => nestedRecord(item, holder)),
      parentKeysOf(holder),
    )
  }

  return { make, read, query, nested, nestedRecord }
}

function removeFromList<T>(record: RestRecord<T>) {
  const list = record.$$array
  const position = list?.indexOf(record) ?? -1
  if (position >= 0) list!.splice(position, 1)
}
