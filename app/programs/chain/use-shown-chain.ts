import { ref } from 'vue'
import type { ChainChoice, ProgramChain, RunningProgram } from '@/_core/data/records/program'
import { findChain, getLogValue } from '../engine/find'

/** A working copy of a chain. It holds everything that the user enters, so that it survives the widget. */
export type ShownChain = Omit<ProgramChain, 'values' | 'chains'> & {
  answer?: unknown
  values?: (ChainChoice & { checked?: boolean })[]
  chains?: ShownChain[]
  noneAboveSelected?: boolean
  /** The country of a phone number. */
  iso2?: string
}

export interface ChainInputs {
  chain: ShownChain
  program: RunningProgram
}

function workingCopy(program: RunningProgram, chain: ProgramChain): ShownChain {
  const loggedAnswer = getLogValue(program, chain.id) ?? undefined
  // Two choices may have the same value, so each logged value ticks only one.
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

function carryOver(from: ShownChain | undefined, to: ShownChain) {
  if (!from) return
  const { answer, noneAboveSelected, iso2 } = from
  Object.assign(to, { answer, noneAboveSelected, iso2 })
  to.values?.forEach((choice, at) => (choice.checked = from.values?.[at]?.checked))
  to.chains?.forEach((row, at) => carryOver(from.chains?.[at], row))
}

/**
 * The chain on screen. `count` is the key of its widget, so that each call of `show` creates a new widget.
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
    /** Shows the chain in the programme's new language and keeps what the user has entered. */
    showAnew() {
      const before = chain.value
      const next = before && findChain(program, before.id)
      if (!next) return
      show(next)
      carryOver(before, chain.value!)
    },
  }
}
