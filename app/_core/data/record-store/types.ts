import type { Answer } from '../../http/request'
import type { ReadOptions } from './finished-reads'

export type Id = string | number

export interface CallOptions<Params> extends ReadOptions {
  /** The ids of the records above; all others go into the query. */
  params?: Params
  /** Takes the place of the resource's own address part, for this call only. */
  endpoint?: string
}

/** Where the service answers with a list instead of one record, the caller says so: `find<Reply[]>`. */
export interface Resource<T, Params> {
  findAll(params?: Params, options?: ReadOptions): Promise<T[]>
  find<Found = T>(id: Id, options?: CallOptions<Params>): Promise<Found>
  create<Created = T>(payload: object, options?: CallOptions<Params>): Promise<Created>
  update<Updated = T>(id: Id, payload: object, options?: CallOptions<Params>): Promise<Updated>
  destroy(id: Id, options?: CallOptions<Params>): Promise<unknown>
  /** Forgets what was read: the next read asks the service. */
  ejectAll(): void
}

export interface ResourceOptions<T> {
  /** The field by which its records are told apart. */
  idAttribute?: string
  /** The field that holds the record's own id as well, for the resources below it. */
  childrenKey?: string
  /** Statuses that are expected and not reported. */
  skipErrors?: number[]
  /** Reads the answer in a way of its own; `parse` is the usual one. */
  deserialize?(answer: Answer, parse: () => T | T[]): T | T[]
}
