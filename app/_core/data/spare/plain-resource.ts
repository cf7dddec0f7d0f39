import type { Fields } from '../../kernel/fields'
import { resource } from '../record-store/resource'
import type { ResourceConfig } from '../record-store/types'

/** Declares a resource whose records have no known type, and perhaps no id. */
export const plain = <const Address extends string>(
  address: Address,
  options?: ResourceConfig<Fields>,
) => resource(address).of<Fields>({ identity: () => true, ...options })
