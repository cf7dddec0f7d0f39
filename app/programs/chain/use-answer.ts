import { type Ref, toRef } from 'vue'
import type { ShownChain } from './use-shown-chain'

/**
 * Returns a ref to the user's answer to a question, for use with an input. `prepare` converts the stored
 * answer to the input's value.
 */
export function useAnswer<T>(chain: ShownChain, prepare: (answer: unknown) => T) {
  chain.answer = prepare(chain.answer)
  return toRef(chain, 'answer') as Ref<T>
}

/**
 * Returns a ref to another value that the user can enter for a question, such as the country of a phone
 * number.
 */
export const useChainField = <Name extends keyof ShownChain>(chain: ShownChain, name: Name) =>
  toRef(chain, name) as Ref<ShownChain[Name]>
