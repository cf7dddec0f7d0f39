// @vitest-environment jsdom
/** Tests the views that no screen shows. Otherwise, nobody would notice when one of them breaks. */
import { expect, it, vi } from 'vitest'
import { checkRow } from './check-row.testing'
import { fileOf, rows, views } from './tables.testing'

// The refresher needs a real scroll area, which jsdom lacks.
vi.mock('@ionic/core/components/ion-refresher.js', () => ({ defineCustomElement() {} }))

it('has a row for every unplaced view', () => {
  const covered = rows.map(fileOf)
  expect(Object.keys(views).filter((file) => !covered.includes(file))).toEqual([])
})

it.each(
  rows.map((row) => [fileOf(row) ?? 'a screen of no listed feature', row.when ?? '', row] as const),
)('%s %s', (_file, _when, row) => checkRow(row))
