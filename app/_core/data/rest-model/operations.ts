import type { NamesOf, Values } from '../address-template'
import type { ActionSettings } from './action-settings'
import type { RestList, RestModel, RestRecord } from './types'

/** A request that returns records of the model from another URL of the same service. */
export interface NamedAction extends ActionSettings {
  method: string
  url: string
  isArray?: boolean
}

export type NamedActions = Record<string, NamedAction>

/**
 * The functions that a model adds to its records (`instance`) and lists (`list`), and its additional requests
 * (`namedActions`). In the functions, `this` is the record or the list.
 */
export interface Operations<T, Params, Instance, List, Named> {
  instance?: Instance & ThisType<RestRecord<T> & Instance>
  list?: List & ThisType<RestList<T, Params> & List>
  namedActions?: Named
}

export type ModelWith<T, Params, List, Named extends NamedActions> = RestModel<T, Params, List> & {
  [Name in keyof Named]: (
    params: Values<NamesOf<Named[Name]['url']>>,
  ) => Promise<Named[Name] extends { isArray: true } ? List : RestRecord<T>>
}
