import type { RunningProgram } from '@/_core/data/records/program'
import { evaluate } from '@/_core/expression/evaluate'
import { parse } from '@/_core/expression/parse'
import type { Maybe } from '@/_core/kernel/optional'
import { reportFault } from '@/_core/reports/report-fault'
import { getSentenceVariables, replaceValuesSentence } from './notation'
import { quotesValuesString } from './value-types'
import { getVariableValues } from './variables'

const reported = new Set<string>()

/**
 * What a sentence such as "{weight} > 80" is worth; nothing when it cannot be read. `prepare` can
 * change the values of its variables on their way in, and `now` stop the clock.
 */
export function evaluateSentence(
  program: RunningProgram,
  sentence: Maybe<string>,
  prepare = (value: unknown) => value,
  now = Date.now,
): unknown {
  // A constant may come as the number that it is.
  const written = String(sentence ?? '')
  const variables = getSentenceVariables(written) ?? []
  const values = quotesValuesString(getVariableValues(program, variables).map(prepare))
  const timed = written.replaceAll(/getCurrentTime\s*\(\s*\)/g, () => `(${now()})`)
  try {
    return evaluate(parse(replaceValuesSentence(timed, variables, values)))
  } catch {
    // Not the error itself: it holds the sentence with the user's answers in it.
    if (!reported.has(written)) reportFault(`Unreadable sentence: ${written}`, 'programme')
    reported.add(written)
    return undefined
  }
}
