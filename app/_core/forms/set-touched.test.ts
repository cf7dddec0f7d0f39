import { nextTick } from 'vue'
import { expect, it } from 'vitest'
import { useField } from './field'
import { setTouched } from './set-touched'

it.each<[entry: unknown, showsError: boolean]>([
  ['a', true],
  [7, true],
  ['', false],
  [0, false],
  [false, false],
])('marks a field as touched when its entry becomes %j: %s', async (entry, showsError) => {
  const field = useField<unknown>(undefined, { mustBeTicked: true })
  setTouched(field)
  field.entry = entry
  await nextTick()
  expect(field.showsError).toBe(showsError)
})
