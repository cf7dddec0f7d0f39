/**
 * What is left of a record at its sparsest. It names the fields that the type is sure of, and the
 * nested records that have such fields; all that it does not name may be missing.
 *
 *     const item: Shape<LibraryItem> = { id: true, type: true, tags: tag }
 *
 * The compiler takes no more and no less, so a shape cannot part from its type.
 */
export type Shape<T> = {
  [Name in keyof T as IsNamed<T[Name]> extends true ? Name : never]-?: Entry<T[Name]>
} & {
  [
    Name in keyof T as string extends Name ? never : IsNamed<T[Name]> extends true ? never : Name
  ]?: never
}

const isSure = Symbol('is always sent')
type Sure = { [isSure]: true }

/** For a nested record, or a list of them, that the type is sure of. */
export const always = <S extends object>(shape: S): S & Sure => ({ ...shape, [isSure]: true })

/** A shape, whatever its type was. */
export interface AnyShape extends Partial<Sure> {
  [name: string]: true | AnyShape | undefined
}

export const isAlwaysSent = (entry: AnyShape[string]) => entry === true || Boolean(entry?.[isSure])

/** A list counts as its items, and the markup of a page as the text that it is. */
type Item<Value> = ItemOf<NonNullable<Value>>
type ItemOf<Value> = Value extends (infer One)[] ? One : Value extends string ? string : Value

type Entry<Value> = undefined extends Value
  ? Shape<Item<Value>>
  : Item<Value> extends object
    ? Shape<Item<Value>> & Sure
    : true

type IsNamed<Value> = undefined extends Value ? HasSureFields<Item<Value>> : true

type HasSureFields<T> = T extends object
  ? Partial<T> extends T
    ? true extends { [Name in keyof T]-?: HasSureFields<Item<T[Name]>> }[keyof T]
      ? true
      : false
    : true
  : false
