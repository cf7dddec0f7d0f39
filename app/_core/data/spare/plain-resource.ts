import type { Fields } from '../../kernel/fields'
import { resource } from '../record-store/resource'
import type { ResourceConfig } from '../record-store/types'

/** A resource of whose records the app knows nothing, not even that they have an id. */
export const plain = <const Address extends string>(
  address: Address,
  options?: ResourceConfig<Fields>,
) => resource(address).of<Fields>({ identity: () => true, ...options })
