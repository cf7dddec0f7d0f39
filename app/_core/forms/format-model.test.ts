import { expect, it } from 'vitest'
import { formatModel, formatPayload } from './format-model'

it('sorts form fields by `order`, and those with the same `order` as they were defined', () => {
  const record = { born: '2000-01-01T00:00:00.000+0200', name: 'Noor', metadata: { ward: 'B' } }
  const fields = formatModel(record, {
    born: { order: 2, type: 'date' },
    name: { order: 1, type: 'text' },
    'metadata.ward': { order: 1, type: 'text' },
    toString: { order: 3, type: 'text' },
  })
  expect(fields.map(({ identifier, value }) => [identifier, value])).toEqual([
    ['name_field', 'Noor'],
    ['metadata.ward_field', undefined],
    ['born_field', new Date('1999-12-31T22:00:00Z')],
    ['toString_field', undefined],
  ])
  expect(formatModel(record)).toBe(record)
})

it('writes the value of a form field to a nested path of a record, but never to a prototype', () => {
  const paths = ['name', 'metadata.ward', '__proto__.bad', 'metadata.constructor.prototype.bad']
  const base = { id: 1 }
  const fields = paths.map((field) => ({ field, value: 'x' }))
  expect(formatPayload(fields, base)).toBe(base)
  expect(base).toEqual({ id: 1, name: 'x', metadata: { ward: 'x' } })
  expect({}).not.toHaveProperty('bad')
})
