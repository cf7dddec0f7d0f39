import type { Component } from 'vue'
import type { Row } from '@/_core/ui/unplaced-row.testing'

export const views = import.meta.glob<Component>('../**/*.unplaced.vue', {
  eager: true,
  import: 'default',
})
const tables = import.meta.glob<Row[]>('../**/*.unplaced.rows.ts', {
  eager: true,
  import: 'default',
})

export const rows = Object.values(tables).flat()
export const fileOf = ({ view }: Row) => Object.keys(views).find((file) => views[file] === view)
