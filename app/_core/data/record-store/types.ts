import type { Identity } from '../../http/expectations'
import type { Answer } from '../../http/request'
import type { ReadOptions } from './finished-reads'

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
  keptReads(): Promise<T | T[]>[]
  findAll(params?: Params, options?: ReadOptions): Promise<T[]>
  find(id: Id, options?: CallOptions<Params>): Promise<T>
  /** For records whose URL returns a list, such as the replies to a message. */
  findAllOf(id: Id, options?: CallOptions<Params>): Promise<T[]>
  create(payload: object, options?: CallOptions<Params>): Promise<T | undefined>
  update(id: Id, payload: object, options?: CallOptions<Params>): Promise<T | undefined>
  destroy(id: Id, options?: CallOptions<Params>): Promise<void>
  /** Clears the cache of the resource, so that the next call sends a request. */
  ejectAll(): void
}

export interface ResourceConfig<T> {
  /** The field that contains the id of a record. */
  idAttribute?: string
  /** How to recognise a valid record, if its id alone is not enough. */
  identity?: Identity<T>
  /** The field of the response that must contain the list. */
  listField?: string
  /** A second field for the record's id, under the name that resources below it use. */
  childrenKey?: string
  /** Statuses that are expected and not reported. */
  skipErrors?: number[]
  /** Converts the list of a response before it is cached. */
  deserialize?(records: T[], answer: Answer): T[]
}
