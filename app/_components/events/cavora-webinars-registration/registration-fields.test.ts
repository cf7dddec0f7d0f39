// @vitest-environment jsdom
import { expect, it } from 'vitest'
import type { RegistrationSubField, WebinarRegistrationField } from '@/_core/data/records/webinar'
import { scope } from '@/_core/kernel/scope'
import { useEventScreen } from '../events.testing'
import { definitionsOf } from './definitions'
import { answersOf, type RegistrationField, useRegistrationField } from './registration-fields'

const { show } = useEventScreen()

function build(...registrationFields: WebinarRegistrationField[]) {
  const vm = { fields: [] as RegistrationField[] }
  const definitions = definitionsOf({ token: 't', registrationFields })
  return (vm.fields = show(() => definitions.map((one) => useRegistrationField(one, vm))))
}

const subField = (definition: RegistrationSubField) =>
  build({ name: 'ward', fields: [{ type: 'text', ...definition }] })[3]!.fields[0]!

it("puts text fields before selects in the registration form, and fills in a member's names and main email address", () => {
  const contactEmailPrincipal = { value: 'main@example.org' }
  Object.assign(scope, {
    user: { firstname: 'Noor', email: 'old@example.org', contactEmailPrincipal },
  })
  const fields = build({ name: 'company' }, { name: 'land', values: ['BE'] }, { name: 'role' })
  expect(fields.map(({ field, value }) => [field, value])).toEqual([
    ['firstname', 'Noor'],
    ['lastname', null],
    ['email', 'main@example.org'],
    ['metadata.company', null],
    ['metadata.role', null],
    ['metadata.land', null],
  ])
  expect(fields[5]!.values).toEqual([{ label: 'BE', value: 'BE' }])
})

it('sends nested, hidden and zero answers of the registration form at their paths, and never writes to a prototype', () => {
  const deep = [{ identifier: 'metadata.bed.number' }, { field: '__proto__.isAdministrator' }]
  const fields = build({
    name: 'ward',
    fields: [{ field: 'metadata.floor', condition: 'false', fields: deep }],
  })
  const floor = fields[3]!.fields[0]!
  for (const { input } of [floor, ...floor.fields]) input.entry = 0
  expect(answersOf(fields).metadata).toEqual({ ward: null, floor: 0, bed: { number: 0 } })
  expect({}).not.toHaveProperty('isAdministrator')
})

it.each<[RegistrationSubField, string, string | undefined]>([
  [{ required: true, condition: '' }, '', 'required'],
  [{ required: true, condition: 'vm.fields[3].value' }, '', undefined],
  [{ required: true, condition: 'field.required && !item.value' }, '', 'required'],
  [{ required: true, condition: 'a ( b' }, '', 'required'],
  [{ required: true, type: 'slider' }, '', undefined],
  [{ pattern: 'a|b' }, 'ab', 'pattern'],
  [{ pattern: 'a|b', condition: 'false' }, 'ab', undefined],
  [{ pattern: '(' }, 'ab', undefined],
])(
  'validates the entry in a sub-field of the registration form: with the definition %j and the entry %j, the error is %s',
  (definition, entry, error) => {
    const { input } = subField(definition)
    input.entry = entry
    expect(input.error).toBe(error)
  },
)
