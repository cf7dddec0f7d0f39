/**
 * The fields that a record always has, according to its type. Lists the required fields, and the nested
 * records that contain required fields. All other fields may be missing.
 *
 *     const item: Shape<LibraryItem> = { id: true, type: true, tags: tag }
 *
 * The compiler rejects missing and additional fields, so a shape always matches its type.
 */
export type Shape<T> = {
  [Name in keyof T as MustBeListed<T[Name]> extends true ? Name : never]-?: Entry<T[Name]>
} & {
  [
    Name in keyof T as string extends Name
      ? never
      : MustBeListed<T[Name]> extends true
        ? never
        : Name
  ]?: never
}

const requiredMark = Symbol('is always sent')
type RequiredMark = { [requiredMark]: true }

/** Marks a nested record, or a list of records, as a required field of the record that contains it. */
export const required = <S extends object>(shape: S): S & RequiredMark => ({
  ...shape,
  [requiredMark]: true,
})

/** The required fields of a record of any type: `true` for a plain value, a shape for a nested record. */
export interface AnyShape extends Partial<RequiredMark> {
  [name: string]: true | AnyShape | undefined
}

export const isRequired = (entry: AnyShape[string]) =>
  entry === true || Boolean(entry?.[requiredMark])

/**
 * The type of a field's value, in a form that `Shape` can handle: a list becomes the type of its items, and a
 * branded string such as `PageMarkup` becomes `string`.
 */
type Item<Value> = ItemOf<NonNullable<Value>>
type ItemOf<Value> = Value extends (infer One)[] ? One : Value extends string ? string : Value

type Entry<Value> = undefined extends Value
  ? Shape<Item<Value>>
  : Item<Value> extends object
    ? Shape<Item<Value>> & RequiredMark
    : true

type MustBeListed<Value> = undefined extends Value ? HasRequiredFields<Item<Value>> : true

type HasRequiredFields<T> = T extends object
  ? Partial<T> extends T
    ? true extends { [Name in keyof T]-?: HasRequiredFields<Item<T[Name]>> }[keyof T]
      ? true
      : false
    : true
  : false
