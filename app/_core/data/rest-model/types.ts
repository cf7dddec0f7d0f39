import type { Pagination } from '../../http/pagination'
import type { Values } from '../address-template'

/** A record of a service, with the operations that all records have. */
export type RestRecord<T> = T & {
  /** True while the record is being saved or destroyed. */
  readonly $pending: boolean
  /** The list that loaded the record. */
  readonly $$array?: RestList<T>
  /**
   * Saves the record at the service: updates it if it has an id there, and creates it otherwise. Returns the
   * saved record, or undefined if the service doesn't send it back.
   */
  save(): Promise<RestRecord<T> | undefined>
  destroy(): Promise<void>
}

export interface ListSaving {
  /** Whether saving the list updates existing records at the service. By default, it creates new ones. */
  isUpdate?: boolean
}

/** A list of records, with the pagination of the last response. */
export type RestList<T, Params = Values> = RestRecord<T>[] &
  Partial<Pagination> & {
    /** True while a request of the list is running. */
    readonly $pending: boolean
    /** Loads a page, adds it to the list and returns it. */
    query(params: Params): Promise<RestList<T, Params>>
    /**
     * Creates or updates all records with one request. Returns the records that the response contains, if
     * any.
     */
    save(options?: ListSaving): Promise<RestRecord<T>[]>
    /**
     * Deletes records at the service and removes them from the list. Without an argument, deletes all records
     * of the list.
     */
    remove(records?: RestRecord<T>[]): Promise<void>
    /** Removes all records from the list. The pagination and the path parameters stay. */
    reset(): void
  }

export interface RestModel<T, Params = Values, List = RestList<T, Params>> {
  query(params: Params): Promise<List>
  /** Loads one record. If the parameters don't contain its own key, loads the first record of the list. */
  get(params: Params): Promise<RestRecord<T>>
  /** Sends a `get` request only to see whether it succeeds. */
  probe(params: Params): Promise<void>
  /** Creates a record that can be saved. Its fields include the path parameters. */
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
