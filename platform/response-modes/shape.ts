/**
 * The fields that a record always has, according to its type. Lists the required fields, and the nested
 * records that contain required fields. All other fields may be missing.
 *
 *     const item: Shape<LibraryItem> = { id: true, type: true, tags: tag }
 *
 * The compiler rejects missing and additional fields, so a shape always matches its type.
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

/** Marks a nested record, or a list of records, as a required field of the record that contains it. */
export const always = <S extends object>(shape: S): S & Sure => ({ ...shape, [isSure]: true })

/** The required fields of a record of any type: `true` for a plain value, a shape for a nested record. */
export interface AnyShape extends Partial<Sure> {
  [name: string]: true | AnyShape | undefined
}

export const isAlwaysSent = (entry: AnyShape[string]) => entry === true || Boolean(entry?.[isSure])

/**
 * The type of a field's value, in a form that `Shape` can handle: a list becomes the type of its items, and a
 * branded string such as `PageMarkup` becomes `string`.
 */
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
