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

/** For `sort`. Those that tell no order come last, as they were sent. */
export const byOrder = (one: Ordered, other: Ordered) =>
  Number(placeOf(one) > placeOf(other)) - Number(placeOf(one) < placeOf(other))

/**
 * Hangs the records of a flat list under their parents, every list in its order, and hands out those
 * without a parent in the list. The records themselves stay the same.
 */
export function treeFromArray<T extends Node>(list: T[]): T[] {
  list.sort(byOrder)
  for (const record of list) record.children = []

  const byId = new Map(list.map((record) => [record.id, record]))
  const parentOf = ({ parentId }: T) => (parentId ? byId.get(parentId) : undefined)
  for (const record of list) parentOf(record)?.children?.push(record)
  return list.filter((record) => !parentOf(record))
}

/** The records of a tree in the order in which they are read: each before those under it. */
export const arrayFromObject = <T extends Node>(tree: T[]): T[] =>
  tree.flatMap((record) => [record, ...arrayFromObject((record.children ?? []) as T[])])

/** Finds a record of a tree, and gives it what `extension` holds. */
export function treeById<T extends Node>(tree: T[], id: number, extension?: Partial<T>) {
  const record = arrayFromObject(tree).find((one) => one.id === id)
  return record && Object.assign(record, extension)
}
