import type { RunningProgram } from '@/_core/data/records/program'
import { PROGRAMS_CONSTANTS } from '@/_core/programs/programs-constants'
import { CHAIN_TYPES, typesLoggedByService } from './chain-types'
import { findChain } from './find'
import * as notation from './notation'
import { formatValueByType } from './value-types'

/** How to format the values of variables when a text of a programme is shown. */
export interface Formatting {
  /** Returns the text for the label of a chosen option, or undefined to show the option's value instead. */
  showLabel(label: string, name: string): string | undefined
  /** Returns the text for a value that is not an author's label, such as a typed answer. */
  showValue(value: unknown): unknown
}

const resultsNamed = ({ log }: RunningProgram, name: string) =>
  (log ?? []).flatMap(({ results }) => results ?? []).filter((result) => result.name === name)

/**
 * Returns the value of each variable of a programme, such as "{score}". With `formatted`, the values are
 * formatted for display.
 */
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

  // The list of earlier values begins with the newest, so "last" is at index 0.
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

/** Replaces the stored values of a variable with the labels of the options that the user has chosen. */
export function replaceFormattableValues(
  values: unknown[],
  program: RunningProgram,
  name: string,
  { showLabel, showValue }: Formatting,
): unknown[] {
  // If several questions set the same variable, use the labels of the one that was answered last.
  const chain = resultsNamed(program, name)
    .map(({ projectId, chainId }) => findChain(program, `${projectId}::${chainId}`))
    .findLast((chain) => chain && !typesLoggedByService.includes(chain.type))
  const hasChoices = chain?.type === CHAIN_TYPES.radio || chain?.type === CHAIN_TYPES.checkbox
  const choices = (hasChoices && chain.values) || []

  function show(value: unknown): unknown {
    if (Array.isArray(value)) return value.map(show)
    const choice = choices.findLast((choice) => choice.value === value)
    return (choice && showLabel(choice.label ?? '', name)) ?? showValue(value)
  }
  return values.map(show)
}
