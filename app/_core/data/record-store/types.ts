import type { Identity } from '../../http/expectations'
import type { HttpResponse } from '../../http/request'
import type { ReadOptions } from './read-cache'

export type Id = string | number

export interface CallOptions<Params> extends ReadOptions {
  /** The ids of the parent records. All other parameters go into the query. */
  params?: Params
  /** Replaces the last part of the resource's path, for this call only. */
  endpoint?: string
}

/**
 * The operations of a resource. Writes return the saved record, or undefined if the service only confirms
 * them.
 */
export interface Resource<T, Params> {
  /** The path, with the ids of parent records in braces. */
  address: string
  options: ResourceConfig<T>
  /** Returns the cached requests, both for lists and for single records. */
  cachedReads(): Promise<T | T[]>[]
  findAll(params?: Params, options?: ReadOptions): Promise<T[]>
  find(id: Id, options?: CallOptions<Params>): Promise<T>
  /**
   * Loads a list from the URL of a single record. The URL of a message, for example, returns the replies to
   * it.
   */
  findAllOf(id: Id, options?: CallOptions<Params>): Promise<T[]>
  create(payload: object, options?: CallOptions<Params>): Promise<T | undefined>
  update(id: Id, payload: object, options?: CallOptions<Params>): Promise<T | undefined>
  destroy(id: Id, options?: CallOptions<Params>): Promise<void>
  /** Clears the cache of the resource, so that the next call sends a request. */
  ejectAll(): void
  /** Marks all cached responses as outdated, so that the next call for each sends a request. */
  expireAll(): void
}

export interface ResourceConfig<T> {
  /** The field that contains the id of a record. */
  idAttribute?: string
  /**
   * The fields that a valid record must have, or a function that checks it. By default, a record only needs
   * an id.
   */
  identity?: Identity<T>
  /** The field of the response that must contain the list. */
  listField?: string
  /**
   * The name under which the URLs of child resources contain this record's id, such as "courseStepId". The id
   * is also stored in a field of that name.
   */
  childrenKey?: string
  /**
   * The error statuses that are expected, so the app sends no error report for them. The default is 401 and
   * 404.
   */
  skipErrors?: number[]
  /** Converts the list of a response before it is cached. */
  deserialize?(records: T[], answer: HttpResponse): T[]
}
