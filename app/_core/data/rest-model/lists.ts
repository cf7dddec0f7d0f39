import { reactive } from 'vue'
import { isRecord, pickFields } from '../../kernel/fields'
import { isPending, whilePending } from './pending'
import type { Records } from './records'
import type { Requests } from './requests'
import type { RestList, RestRecord } from './types'

/** What a list knows beside its records: its paging and the keys of its address. */
const fieldsOf = (list: object) => pickFields(list, (name) => !/^\d+$/.test(name))

/** Makes the lists of one model, empty ones and those that arrive. */
export function createLists<T extends object, Params extends object>(
  { send, parentKeys }: Requests,
  { receive }: Records<T>,
) {
  type List = RestList<T, Params>

  const actions = {
    get $pending() {
      return isPending(this)
    },
    async query(this: List, params: Params) {
      const page = await whilePending(this, query(params))
      for (const record of page) {
        // Not enumerable: a record that is stored somewhere must not take its list along.
        Object.defineProperty(record, '$$array', { value: this, configurable: true })
      }
      this.push(...page)
      Object.assign(this, fieldsOf(page))
      return page
    },
    save(this: List) {
      const fields = fieldsOf(this)
      const request = send('POST', fields, [...this])
      return whilePending(
        this,
        request.then((answer) => receiveAll(answer, fields)),
      )
    },
    async remove(this: List, records: RestRecord<T>[] = [...this]) {
      await whilePending(this, send('DELETE', fieldsOf(this), records))
      records.forEach(takeOut)
    },
    reset(this: List) {
      this.length = 0
    },
  }
  Object.setPrototypeOf(actions, Array.prototype)

  const make = (records: RestRecord<T>[], fields: object = {}): List =>
    reactive(Object.assign(Object.setPrototypeOf([...records], actions), fields))

  const keysOf = (holder: object) => pickFields(holder, (name) => parentKeys.includes(name))

  function receiveAll(answer: unknown, holder: object) {
    const items = Array.isArray(answer) ? answer : [answer]
    const records = items.filter(isRecord).map(receive)
    return make(records, { ...fieldsOf(items), ...keysOf(holder) })
  }

  const query = async (params: Params) => receiveAll(await send('GET', params), params)

  const nested = (items: T[], holder: object) =>
    receiveAll(
      items.map((item) => ({ ...keysOf(holder), ...item })),
      holder,
    )

  return { make, query, nested }
}

function takeOut<T>(record: RestRecord<T>) {
  const list = record.$$array
  const position = list?.indexOf(record) ?? -1
  if (position >= 0) list!.splice(position, 1)
}
