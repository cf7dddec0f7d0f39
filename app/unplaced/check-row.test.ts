// @vitest-environment jsdom
import { expect, it, vi } from 'vitest'
import type { Row } from '@/_core/ui/unplaced-row.testing'
import { checkRow } from './check-row.testing'
import rows from './fixture/sample.unplaced.rows'

const [sound, typed] = rows as [Row, Row]
const given = (inputs: object) => ({ inputs: { ...sound.inputs, ...inputs } })
const link = { name: 'Read More', leadsTo: 'app.sample.read' }
const broken = vi.fn(() => {
  throw new Error('Broken')
})

it.each<[fault: string, change: Partial<Row>, complaint: string]>([
  ['a warning of Vue', given({ note: 3 }), 'warnings and errors'],
  ['a translation key without a text', given({ heading: 'NOWHERE' }), 'bare text keys'],
  ['a translation key that the view does not translate', given({ note: 'SAVE' }), 'bare text keys'],
  ['a translation key within a text', given({ note: '3 STEPS_OF 4' }), 'bare text keys'],
  ['an expected text that is hidden', { shows: ['Pull to Refresh'] }, 'what must show'],
  ['a text that must not be shown', { hides: ['As PDF'] }, 'what must not show'],
  ['a missing control', { control: { ...link, name: 'Next' } }, 'No control'],
  ['a link to another URL', { control: { ...link, params: { sampleId: 4 } } }, 'the control'],
  [
    'a control that is unexpectedly disabled',
    { control: { name: 'Save', isDisabled: false } },
    'the control',
  ],
  [
    'a control that calls another function',
    { ...typed, control: { name: 'Save', calls: vi.fn() } },
    'the control',
  ],
  [
    'a control that throws an error',
    { ...typed, ...given({ save: broken }), control: { name: 'Save', calls: broken } },
    'warnings and errors',
  ],
])('the check of an unused view fails because of %s', async (_, change, complaint) => {
  await expect(checkRow({ ...sound, hides: [], control: link, ...change })).rejects.toThrow(
    complaint,
  )
})
