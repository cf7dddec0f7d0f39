import type { Pagination } from '../../http/pagination'
import type { Values } from '../address-template'

/**
 * A record that was loaded from a service or can be saved there, with the functions that all records have.
 */
export type RestRecord<T> = T & {
  /** True while the record is being saved or destroyed. */
  readonly $pending: boolean
  /**
   * The list of which the record is a part. Undefined if the record was not loaded through the `query` of a
   * list.
   */
  readonly $$array?: RestList<T>
  /**
   * Saves the record at the service: updates it if it has an id there, and creates it otherwise. Returns the
   * saved record, or undefined if the service doesn't send it back.
   */
  save(): Promise<RestRecord<T> | undefined>
  destroy(): Promise<void>
}

export interface ListSaving {
  /** If true, the service updates existing records. If false, it creates new ones. */
  isUpdate?: boolean
}

/** A list of records from a service. It also contains the pagination of the page that was loaded last. */
export type RestList<T, Params = Values> = RestRecord<T>[] &
  Partial<Pagination> & {
    /** True while the list is being loaded, saved or deleted. */
    readonly $pending: boolean
    /** Loads a page of records, appends them to this list, and returns the page. */
    query(params: Params): Promise<RestList<T, Params>>
    /**
     * Saves all records of the list with a single request. Returns the saved records, or an empty list if the
     * service doesn't send them back.
     */
    save(options?: ListSaving): Promise<RestRecord<T>[]>
    /**
     * Deletes the given records at the service and removes them from this list. Deletes all records if none
     * are given.
     */
    remove(records?: RestRecord<T>[]): Promise<void>
    /**
     * Empties the list without deleting the records at the service. The list keeps its pagination and path
     * parameters.
     */
    reset(): void
  }

export interface RestModel<T, Params = Values, List = RestList<T, Params>> {
  query(params: Params): Promise<List>
  /**
   * Loads a single record. If `params` don't contain the record's own key, loads the list and returns its
   * first record.
   */
  get(params: Params): Promise<RestRecord<T>>
  /**
   * Checks whether a record exists, or whether a URL can be used: sends the request of `get` and ignores the
   * response body. Rejects if the request fails.
   */
  probe(params: Params): Promise<void>
  /**
   * Creates a record in the app. Call its `save` to send it to the service. `fields` must also contain the
   * path parameters, such as `hubsSlug`.
   */
  create(fields: Partial<T> & Params): RestRecord<T>
  /**
   * Creates a list in the app. To load records into it, call its `query`. To save several records with one
   * request, pass them together with the path parameters and call `save`.
   */
  list(records?: Partial<T>[], keys?: Params): List
  /**
   * Turns a list that is part of another record into a list of this model. `holder` is that other record,
   * which provides the path parameters.
   */
  nested(records: unknown, holder: object): List
  /**
   * Turns a single record that is part of another record into a record of this model. `holder` is that other
   * record, which provides the path parameters.
   */
  nestedRecord(record: object, holder: object): RestRecord<T>
}
