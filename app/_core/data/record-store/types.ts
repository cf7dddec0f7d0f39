import type { Identity } from '../../http/expectations'
import type { Answer } from '../../http/request'
import type { ReadOptions } from './finished-reads'

export type Id = string | number

export interface CallOptions<Params> extends ReadOptions {
  /**
   * The parameters of the request. Those that the resource's path names, such as `courseId`, become part of
   * the path. All others go into the query.
   */
  params?: Params
  /** Replaces the last part of the resource's path for this request. */
  endpoint?: string
}

/**
 * A resource of the older hub service, with functions to load and change its records. Writes return the saved
 * record, or undefined if the service doesn't send it back.
 */
export interface Resource<T, Params> {
  /** The path of the resource, with parameters in braces: "course/{courseId}/step". */
  address: string
  options: ResourceConfig<T>
  /** Returns the promises of all cached lists and records. */
  keptReads(): Promise<T | T[]>[]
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
  /** Clears the cached responses of this resource, so that they are requested again when needed. */
  ejectAll(): void
}

export interface ResourceConfig<T> {
  /** The name of the field that contains a record's id. The default is "id". */
  idAttribute?: string
  /**
   * The fields that a valid record must have, or a function that checks it. By default, a record only needs
   * an id.
   */
  identity?: Identity<T>
  /** The name of the response's field that contains the list, if the service wraps lists in an object. */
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
  /** Converts a loaded list before it is cached, for example into a tree. */
  deserialize?(records: T[], answer: Answer): T[]
}
