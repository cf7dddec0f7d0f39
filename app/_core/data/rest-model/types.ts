import type { Pagination } from '../../http/pagination'
import type { Values } from '../address-template'

/** What the service sent, and what can be done with it. */
export type RestRecord<T> = T & {
  /** While it is being saved or destroyed. */
  readonly $pending: boolean
  /** The list that loaded it. */
  readonly $$array?: RestList<T>
  /** Creates it, or updates it when its own key is set; gives the record that the service answers. */
  save(): Promise<RestRecord<T>>
  destroy(): Promise<unknown>
}

/** Records with the paging of the answer that brought them. */
export type RestList<T, Params = Values> = RestRecord<T>[] &
  Partial<Pagination> & {
    /** While one of its requests is under way. */
    readonly $pending: boolean
    /** Adds a page to the list, and gives that page. */
    query(params: Params): Promise<RestList<T, Params>>
    /** Creates all its records with one request. */
    save(): Promise<RestList<T, Params>>
    /** Destroys records, all when none are named, and takes them out of the list. */
    remove(records?: RestRecord<T>[]): Promise<void>
    /** Empties it; paging and keys stay. */
    reset(): void
  }

export interface RestModel<T, Params = Values> {
  query(params: Params): Promise<RestList<T, Params>>
  /** One record: the first of the list where the parameters hold no key of its own. */
  get(params: Params): Promise<RestRecord<T>>
  /** A new record for `save`; the keys of its address stand among its fields. */
  create(fields: Partial<T> & Params): RestRecord<T>
  /** For `query` to fill; or for `save` to send, with records and the keys of their address. */
  list(records?: Partial<T>[], keys?: Params): RestList<T, Params>
  /** Reads a field that holds records of this model; `holder` has the keys of their address. */
  nested(records: T[], holder: object): RestList<T, Params>
}
