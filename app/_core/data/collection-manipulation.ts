import type { Maybe } from '../kernel/optional'

interface Ordered {
  order?: Maybe<number>
}

interface Node extends Ordered {
  id: number
  parentId?: Maybe<number>
  children?: this[]
}

const orderOf = ({ order }: Ordered) => order ?? Infinity

/** Compares records by `order`, for `sort`. Records without an order come last and keep their sequence. */
export const byOrder = (one: Ordered, other: Ordered) =>
  Number(orderOf(one) > orderOf(other)) - Number(orderOf(one) < orderOf(other))

/**
 * Turns a flat list into a tree: adds each record to the `children` of its parent, sorted by `order`. Returns
 * the records that have no parent in the list. Changes the list and its records in place.
 */
export function treeFromArray<T extends Node>(list: T[]): T[] {
  list.sort(byOrder)
  for (const record of list) record.children = []

  const byId = new Map(list.map((record) => [record.id, record]))
  const parentOf = ({ parentId }: T) => (parentId ? byId.get(parentId) : undefined)
  for (const record of list) parentOf(record)?.children?.push(record)
  return list.filter((record) => !parentOf(record))
}

/** Flattens a tree. Each record comes before its children. */
export const arrayFromObject = <T extends Node>(tree: T[]): T[] =>
  tree.flatMap((record) => [record, ...arrayFromObject((record.children ?? []) as T[])])

/** Finds a record in a tree by its id, and copies the fields of `extension` into it. */
export function treeById<T extends Node>(tree: T[], id: number, extension?: Partial<T>) {
  const record = arrayFromObject(tree).find((one) => one.id === id)
  return record && Object.assign(record, extension)
}
