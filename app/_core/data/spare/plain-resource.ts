import type { Fields } from '../../kernel/fields'
import { resource } from '../record-store/resource'
import type { ResourceConfig } from '../record-store/types'

/**
 * Declares a resource of the older hub service without checking its records: their type is unknown, and they
 * may have no id.
 */
export const plain = <const Address extends string>(
  address: Address,
  options?: ResourceConfig<Fields>,
) => resource(address).of<Fields>({ identity: () => true, ...options })
