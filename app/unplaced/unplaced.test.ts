// @vitest-environment jsdom
/** Tests the views that no screen uses. Otherwise, nobody would notice when one of them breaks. */
import { expect, it, vi } from 'vitest'
import { checkRow } from './check-row.testing'
import { fileOf, rows, views } from './tables.testing'

// Mock the UI kit's element for "pull to refresh", which needs a real scroll area. jsdom has none.
vi.mock('@ionic/core/components/ion-refresher.js', () => ({ defineCustomElement() {} }))

it('there is a test for every view that no screen uses', () => {
  const covered = rows.map(fileOf)
  expect(Object.keys(views).filter((file) => !covered.includes(file))).toEqual([])
})

it.each(
  rows.map(
    (row) => [fileOf(row) ?? 'of a feature that no build contains', row.when ?? '', row] as const,
  ),
)('renders the unused view %s %s', (_file, _when, row) => checkRow(row))
