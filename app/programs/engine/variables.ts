import type { RunningProgram } from '@/_core/data/records/program'
import { PROGRAMS_CONSTANTS } from '@/_core/programs/programs-constants'
import { CHAIN_TYPES, typesOfService } from './chain-types'
import { findChain } from './find'
import * as notation from './notation'
import { formatValueByType } from './value-types'

/** How values become part of a shown text. */
export interface Formatting {
  /** What is shown for the label of a choice of that variable; nothing where its value is to stay. */
  showLabel(label: string, name: string): string | undefined
  /** What is shown for a value that no author has written. */
  showValue(value: unknown): unknown
}

const resultsNamed = ({ log }: RunningProgram, name: string) =>
  (log ?? []).flatMap(({ results }) => results ?? []).filter((result) => result.name === name)

/** What each variable, such as "{score}", is worth: as it was logged, or as it is shown. */
export function getVariableValues(
  program: RunningProgram,
  variables: string[],
  formatted?: Formatting,
): unknown[] {
  return variables.map((variable) => {
    const name = variable.slice(1, -1).trim()
    const isEarlier = notation.isHistoryVariable(name) || notation.isReferenceVariable(name)
    const value = (isEarlier ? earlierValue : loggedValue)(program, name, formatted)
    if ((value ?? 'undefined') === 'undefined') return PROGRAMS_CONSTANTS.defaultValueVariable
    return formatted ? formatValueByType(value) : value
  })
}

function earlierValue({ project }: RunningProgram, name: string, formatted?: Formatting) {
  const source = formatted ? project.formatted : project
  const reference = notation.extractVariableReference(name)
  const lists = reference ? source?.reference?.[reference] : source?.history
  const values = lists?.[notation.extractVariableName(name)!]
  if (!Array.isArray(values)) return undefined

  // The newest stands in front.
  const index = notation.extractVariableIndex(name)
  const value = values[index === 'last' ? 0 : index === 'first' ? values.length - 1 : Number(index)]
  return formatted ? formatted.showValue(value) : value
}

function loggedValue(program: RunningProgram, name: string, formatted?: Formatting) {
  const newest = resultsNamed(program, name)
    .slice(-1)
    .map(({ value }) => value)
  return (formatted ? replaceFormattableValues(newest, program, name, formatted) : newest)[0]
}

/** The values of a variable, with the labels of the choices in the place of what these log. */
export function replaceFormattableValues(
  values: unknown[],
  program: RunningProgram,
  name: string,
  { showLabel, showValue }: Formatting,
): unknown[] {
  // Several questions may ask for it, and a score be made of it: the last question has the words.
  const chain = resultsNamed(program, name)
    .map(({ projectId, chainId }) => findChain(program, `${projectId}::${chainId}`))
    .findLast((chain) => chain && !typesOfService.includes(chain.type))
  const hasChoices = chain?.type === CHAIN_TYPES.radio || chain?.type === CHAIN_TYPES.checkbox
  const choices = (hasChoices && chain.values) || []

  function show(value: unknown): unknown {
    if (Array.isArray(value)) return value.map(show)
    const choice = choices.findLast((choice) => choice.value === value)
    return (choice && showLabel(choice.label ?? '', name)) ?? showValue(value)
  }
  return values.map(show)
}
