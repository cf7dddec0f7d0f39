import { type Ref, toRef } from 'vue'
import type { ShownChain } from './use-shown-chain'

/**
 * Returns a ref to the chain's answer for an input. `prepare` converts the logged answer to the input's
 * value.
 */
export function useAnswer<T>(chain: ShownChain, prepare: (answer: unknown) => T) {
  chain.answer = prepare(chain.answer)
  return toRef(chain, 'answer') as Ref<T>
}

/** Returns a ref to another field of the working copy, for an input to write to. */
export const useEntry = <Name extends keyof ShownChain>(chain: ShownChain, name: Name) =>
  toRef(chain, name) as Ref<ShownChain[Name]>
