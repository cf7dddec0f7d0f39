import { ref } from 'vue'
import type { ChainChoice, ProgramChain, RunningProgram } from '@/_core/data/records/program'
import { findChain, getLogValue } from '../engine/find'

/**
 * A copy of a programme's question that also holds what the user enters. This keeps the input when the
 * component of the question is rendered again.
 */
export type ShownChain = Omit<ProgramChain, 'values' | 'chains'> & {
  answer?: unknown
  values?: (ChainChoice & { checked?: boolean })[]
  chains?: ShownChain[]
  noneAboveSelected?: boolean
  /** The country of the phone number that the user enters, as a code of two letters. */
  iso2?: string
}

export interface ChainInputs {
  chain: ShownChain
  program: RunningProgram
}

function workingCopy(program: RunningProgram, chain: ProgramChain): ShownChain {
  const loggedAnswer = getLogValue(program, chain.id) ?? undefined
  // Each stored value selects only one option, because two options may have the same value.
  const left: unknown[] = [loggedAnswer].flat()
  const take = (value: unknown) => left.includes(value) && !!left.splice(left.indexOf(value), 1)
  return {
    ...chain,
    answer: loggedAnswer,
    values: chain.values?.map((choice) => ({ ...choice, checked: take(choice.value) })),
    chains: chain.chains?.map((row) => workingCopy(program, row)),
    noneAboveSelected:
      Boolean(chain.noneAbove) && Array.isArray(loggedAnswer) && loggedAnswer.length === 0,
  }
}

function copyInput(from: ShownChain | undefined, to: ShownChain) {
  if (!from) return
  const { answer, noneAboveSelected, iso2 } = from
  Object.assign(to, { answer, noneAboveSelected, iso2 })
  to.values?.forEach((choice, at) => (choice.checked = from.values?.[at]?.checked))
  to.chains?.forEach((row, at) => copyInput(from.chains?.[at], row))
}

/**
 * Holds the question that is on screen. `count` is used as the key of its component and grows with each call
 * of `show`, so that each question gets a new component.
 */
export function useShownChain(program: RunningProgram) {
  const chain = ref<ShownChain>()
  const count = ref(0)
  let original: string | undefined

  function show(next: ProgramChain) {
    chain.value = workingCopy(program, next)
    original = JSON.stringify(chain.value)
    count.value++
  }

  return {
    chain,
    count,
    show,
    clear: () => (chain.value = original = undefined),
    isUnsaved: () => JSON.stringify(chain.value) !== original,
    /**
     * Shows the question again after the programme's language has changed, and keeps what the user has
     * entered.
     */
    showAgain() {
      const before = chain.value
      const next = before && findChain(program, before.id)
      if (!next) return
      show(next)
      copyInput(before, chain.value!)
    },
  }
}
