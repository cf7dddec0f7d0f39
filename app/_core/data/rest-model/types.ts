import type { Pagination } from '../../http/pagination'
import type { Values } from '../address-template'

/** What the service sent, and what can be done with it. */
export type RestRecord<T> = T & {
  /** While it is being saved or destroyed. */
  readonly $pending: boolean
  /** The list that loaded it. */
  readonly $$array?: RestList<T>
  /**
   * Creates it, or updates it when its own key is set. Gives the record as the service answers it; many
   * only say that it is done.
   */
  save(): Promise<RestRecord<T> | undefined>
  destroy(): Promise<void>
}

export interface ListSaving {
  /** The service has the records already. */
  isUpdate?: boolean
}

/** Records with the paging of the answer that brought them. */
export type RestList<T, Params = Values> = RestRecord<T>[] &
  Partial<Pagination> & {
    /** While one of its requests is under way. */
    readonly $pending: boolean
    /** Adds a page to the list, and gives that page. */
    query(params: Params): Promise<RestList<T, Params>>
    /** Creates or updates all its records with one request, and gives those that the service answers. */
    save(options?: ListSaving): Promise<RestRecord<T>[]>
    /** Destroys records, all when none are named, and takes them out of the list. */
    remove(records?: RestRecord<T>[]): Promise<void>
    /** Empties it; paging and keys stay. */
    reset(): void
  }

export interface RestModel<T, Params = Values, List = RestList<T, Params>> {
  query(params: Params): Promise<List>
  /** One record: the first of the list where the parameters hold no key of its own. */
  get(params: Params): Promise<RestRecord<T>>
  /** A `get` of which only the success counts. */
  probe(params: Params): Promise<void>
  /** A new record for `save`; the keys of its address stand among its fields. */
  create(fields: Partial<T> & Params): RestRecord<T>
  /** For `query` to fill; or for `save` to send, with records and the keys of their address. */
  list(records?: Partial<T>[], keys?: Params): List
  /** Reads a field that holds records of this model; `holder` has the keys of their address. */
  nested(records: unknown, holder: object): List
  /** The same for a field that holds one. */
  nestedRecord(record: object, holder: object): RestRecord<T>
}
