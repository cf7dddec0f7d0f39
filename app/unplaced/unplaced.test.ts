// @vitest-environment jsdom
/** Keeps alive the views that no screen shows: nobody else would notice when one of them breaks. */
import type { Component } from 'vue'
import { expect, it, vi } from 'vitest'
import type { Row } from '@/_core/ui/unplaced-row.testing'
import { checkRow } from './check-row.testing'

// It needs a real scroll area.
vi.mock('@ionic/core/components/ion-refresher.js', () => ({ defineCustomElement() {} }))

const views = import.meta.glob<Component>('../**/*.unplaced.vue', {
  eager: true,
  import: 'default',
})
const tables = import.meta.glob<Row[]>('../**/*.unplaced.rows.ts', {
  eager: true,
  import: 'default',
})

const rows = Object.values(tables).flat()
const fileOf = ({ view }: Row) => Object.keys(views).find((file) => views[file] === view)

it('has a row for every unplaced view', () => {
  const covered = rows.map(fileOf)
  expect(Object.keys(views).filter((file) => !covered.includes(file))).toEqual([])
})

it.each(
  rows.map((row) => [fileOf(row) ?? 'a screen of no listed feature', row.when ?? '', row] as const),
)('%s %s', (_file, _when, row) => checkRow(row))
