import type { Maybe } from '../kernel/optional'

interface Ordered {
  order?: Maybe<number>
}

interface Node extends Ordered {
  id: number
  parentId?: Maybe<number>
  children?: this[]
}

const placeOf = ({ order }: Ordered) => order ?? Infinity

/** Sorts records by their `order` field, as in `list.sort(byOrder)`. Records without an order come last. */
export const byOrder = (one: Ordered, other: Ordered) =>
  Number(placeOf(one) > placeOf(other)) - Number(placeOf(one) < placeOf(other))

/**
 * Turns a flat list into a tree: moves each record into the `children` of its parent, sorted by `order`.
 * Returns the top-level records, whose parent is not in the list. Changes the given list and its records.
 */
export function treeFromArray<T extends Node>(list: T[]): T[] {
  list.sort(byOrder)
  for (const record of list) record.children = []

  const byId = new Map(list.map((record) => [record.id, record]))
  const parentOf = ({ parentId }: T) => (parentId ? byId.get(parentId) : undefined)
  for (const record of list) parentOf(record)?.children?.push(record)
  return list.filter((record) => !parentOf(record))
}

/** Turns a tree of records into a flat list, in which each record is followed by its children. */
export const arrayFromObject = <T extends Node>(tree: T[]): T[] =>
  tree.flatMap((record) => [record, ...arrayFromObject((record.children ?? []) as T[])])

/**
 * Finds a record in a tree by its id, and copies the fields of `extension` into it. Returns undefined if
 * there is no such record.
 */
export function treeById<T extends Node>(tree: T[], id: number, extension?: Partial<T>) {
  const record = arrayFromObject(tree).find((one) => one.id === id)
  return record && Object.assign(record, extension)
}
