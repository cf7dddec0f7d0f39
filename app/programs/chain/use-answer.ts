import { type Ref, toRef } from 'vue'
import type { ShownChain } from './use-shown-chain'

/** The answer of a working copy, for a control. `prepare` makes the control's own of what is there. */
export function useAnswer<T>(chain: ShownChain, prepare: (answer: unknown) => T) {
  chain.answer = prepare(chain.answer)
  return toRef(chain, 'answer') as Ref<T>
}

/** Another field of a working copy that a control writes to. */
export const useEntry = <Name extends keyof ShownChain>(chain: ShownChain, name: Name) =>
  toRef(chain, name) as Ref<ShownChain[Name]>
