import type { Identity } from '../../http/expectations'
import type { Answer } from '../../http/request'
import type { ReadOptions } from './finished-reads'

export type Id = string | number

export interface CallOptions<Params> extends ReadOptions {
  /** The ids of the records above; all others go into the query. */
  params?: Params
  /** Takes the place of the resource's own address part, for this call only. */
  endpoint?: string
}

/** A write gives the record as the service answers it; many only say that it is done. */
export interface Resource<T, Params> {
  /** With the ids of the records above it in braces. */
  address: string
  options: ResourceConfig<T>
  /** The reads that it keeps, of lists and of single records. */
  keptReads(): Promise<T | T[]>[]
  findAll(params?: Params, options?: ReadOptions): Promise<T[]>
  find(id: Id, options?: CallOptions<Params>): Promise<T>
  /** Where the address of a record answers with a list, such as its replies. */
  findAllOf(id: Id, options?: CallOptions<Params>): Promise<T[]>
  create(payload: object, options?: CallOptions<Params>): Promise<T | undefined>
  update(id: Id, payload: object, options?: CallOptions<Params>): Promise<T | undefined>
  destroy(id: Id, options?: CallOptions<Params>): Promise<void>
  /** Forgets what was read: the next read asks the service. */
  ejectAll(): void
}

export interface ResourceConfig<T> {
  /** The field by which its records are told apart. */
  idAttribute?: string
  /** What makes an answer one of its records, where that is not the id alone. */
  identity?: Identity<T>
  /** The field of the answer in which its list must stand. */
  listField?: string
  /** The field that holds the record's own id as well, for the resources below it. */
  childrenKey?: string
  /** Statuses that are expected and not reported. */
  skipErrors?: number[]
  /** Has the last word on a list that arrives. */
  deserialize?(records: T[], answer: Answer): T[]
}
