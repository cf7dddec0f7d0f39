import { effectScope } from 'vue'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { dateFormat } from './date-format'
import { useField, type Field } from './field'
import { useForm } from './form'
import type { Rules } from './rules'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

describe('form fields validate their entries', () => {
  it.each<[entry: unknown, rules: Rules<never>, error: string | undefined]>([
    ['', { required: true }, 'required'],
    [[], { required: true }, 'required'],
    [[0], { required: true }, undefined],
    [false, { required: true }, undefined],
    [false, { mustBeTicked: true }, 'required'],
    [undefined, { mustBeTicked: true }, 'required'],
    [true, { mustBeTicked: true }, undefined],
    [0, { required: true }, undefined],
    [' ', { required: true }, 'required'],
    [' ', { required: true, isVerbatim: true }, undefined],
    ['12 ', { pattern: /^\d+$/ }, undefined],
    ['', { minlength: 3, pattern: /^\d+$/ }, undefined],
    ['ab', { minlength: 3 }, 'minlength'],
    ['abc', { minlength: 3, maxlength: 3 }, undefined],
    ['abcd', { maxlength: 3 }, 'maxlength'],
    ['12a', { pattern: /^\d+$/ }, 'pattern'],
    ['02/30/2020', { pattern: dateFormat }, 'pattern'],
    ['ab', { minlength: 3, pattern: /^\d+$/ }, 'minlength'],
  ])('a field with the entry %j and the rules %o has the error: %s', (entry, rules, error) => {
    expect(useField(entry, rules as Rules<unknown>).error).toBe(error)
  })

  it('a field has no value while its entry breaks a rule, but keeps what the user typed', () => {
    const pin = useField('123456', { pattern: /^\d{6}$/ })
    pin.entry = '12345'
    expect([pin.value, pin.entry]).toEqual([undefined, '12345'])
  })

  it('a field can be required only while another field is empty', () => {
    const email: Field = useField('', { required: () => !mobile.value })
    const mobile = useField('', { required: () => !email.value, minlength: 4 })
    expect([email.error, mobile.error]).toEqual(['required', 'required'])
    mobile.entry = '123'
    expect([email.error, mobile.error]).toEqual(['required', 'minlength'])
    mobile.entry = '1234'
    expect([email.error, mobile.error]).toEqual([undefined, undefined])
  })

  it('a field shows its error once the user has left it', () => {
    const name = useField('', { required: true })
    expect(name.showsError).toBe(false)
    name.markTouched()
    expect(name.showsError).toBe(true)
    name.entry = 'Ann'
    expect(name.showsError).toBe(false)
  })
})

it.each([
  ['1990-03-05T00:00:00.000', '03/05/1990', /^1990-03-05T00:00:00\.000[+-]\d{4}$/],
  [undefined, '', null],
  ['soon', '', null],
])('the date %s is shown as "%s"', (stored, shown, storedAgain) => {
  expect(dateFormat.show(stored)).toBe(shown)
  const again = dateFormat.store(shown)
  expect(again).toEqual(storedAgain && expect.stringMatching(storedAgain))
  expect(dateFormat.show(again)).toBe(shown)
})

describe('a service can check the entries of form fields', () => {
  const questions: { entry: string; answer(isAccepted: boolean): void; fail(): void }[] = []
  const check = (entry: string) =>
    new Promise<boolean>((answer, fail) => questions.push({ entry, answer, fail }))
  const pause = (time: number) => vi.advanceTimersByTimeAsync(time)
  afterEach(() => void (questions.length = 0))

  it('a service checks a field after a pause in the typing, and outdated responses are ignored', async () => {
    const email = useField('', { pattern: /@/, check, debounce: 500 })
    email.entry = 'ann'
    await pause(500)
    email.entry = 'ann@a.test'
    await pause(499)
    email.entry = 'ann@b.test'
    await pause(500)
    email.entry = 'ann@c.test'
    await pause(500)
    expect(questions.map(({ entry }) => entry)).toEqual(['ann@b.test', 'ann@c.test'])

    questions[1]!.answer(true)
    await pause(0)
    questions[0]!.answer(false)
    await pause(0)
    expect([email.value, email.error]).toEqual(['ann@c.test', undefined])
  })

  it('a field keeps its previous valid value while a service checks the new one, and shows a refusal at once', async () => {
    const email = useField('ann@a.test', { check })
    await pause(0)
    questions[0]!.answer(true)
    await pause(0)
    expect(email.value).toBe('ann@a.test')

    email.entry = 'bob@a.test'
    expect([email.value, email.isChecking]).toEqual(['ann@a.test', true])
    await pause(0)
    questions[1]!.answer(false)
    await pause(0)
    expect(email).toMatchObject({ value: undefined, error: 'check', showsError: true })
  })

  it('an entry is marked as unchecked if the request to check it fails, and can be checked again', async () => {
    const email = useField('ann@a.test', { check })
    await pause(0)
    questions[0]!.fail()
    await pause(0)
    expect([email.value, email.error]).toEqual([undefined, 'unchecked'])

    email.recheck()
    await pause(0)
    questions[1]!.answer(true)
    await pause(0)
    expect([email.value, email.error]).toEqual(['ann@a.test', undefined])
  })

  it('the check of an entry by a service is cancelled when the screen closes', async () => {
    const screen = effectScope()
    const email = screen.run(() => useField('', { check, debounce: 500 }))!
    email.entry = 'ann@a.test'
    screen.stop()
    await pause(500)
    expect(questions).toEqual([])
  })
})

describe('a form sends its entries only if they are valid, and once at a time', () => {
  it('a form shows the errors of its fields instead of sending invalid entries', async () => {
    const send = vi.fn()
    const name = useField('', { required: true })
    const form = useForm({ name }, send)
    expect(form.canSubmit).toBe(false)
    await form.submit()
    expect(send).not.toHaveBeenCalled()
    expect(name.showsError).toBe(true)
  })

  it('a form ignores a second submit while one is running, and keeps the entries if sending fails', async () => {
    let refuse = () => {}
    const send = vi
      .fn()
      .mockImplementationOnce(() => new Promise((_, reject) => (refuse = () => reject('refused'))))
    const name = useField('', { required: true })
    const form = useForm({ name, agreement: useField(true) }, send)
    name.entry = 'Ann'

    const first = form.submit()
    await form.submit()
    expect(send.mock.calls).toEqual([[{ name: 'Ann', agreement: true }]])
    expect(form.canSubmit).toBe(false)
    refuse()
    await expect(first).rejects.toBe('refused')
    expect([name.entry, name.isEdited, form.canSubmit]).toEqual(['Ann', true, true])

    await form.submit()
    expect(name.isEdited).toBe(false)
    name.entry = 'Bob'
    form.reset()
    expect(name.entry).toBe('Ann')
  })
})
