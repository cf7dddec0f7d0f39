import type { RunningProgram } from '@/_core/data/records/program'
import type { Maybe } from '@/_core/kernel/optional'
import { evaluateSentence } from './evaluate-sentence'
import { getPlaceholders, replaceValuesSentence } from './notation'
import { getVariableValues } from './variables'
import { withoutClosedBranches } from './path'

/** Returns a plain text of a programme for display, with its variables and expressions replaced. */
export const evaluateText = (program: RunningProgram, text: Maybe<string>) =>
  fill(withoutClosedBranches(program), text, false, [])

/** Like `evaluateText`, for HTML: keeps the author's markup and escapes the user's answers. */
export const evaluateRichText = (program: RunningProgram, html: Maybe<string>) =>
  fill(withoutClosedBranches(program), html, true, [])

/**
 * Replaces the variables and expressions in a text. `within` lists the variables that are being replaced at
 * the moment, because the label of an option may contain its own variable and would cause an endless loop.
 */
function fill(program: RunningProgram, text: Maybe<string>, isRich: boolean, within: string[]) {
  const written = String(text ?? '')
  const formatting = {
    showLabel: (label: string, name: string): string | undefined =>
      within.includes(name) ? undefined : fill(program, label, isRich, [...within, name]),
    showValue: (value: unknown) => (isRich ? asText(value) : value),
  }
  const compute = isRich ? computeMarkup : evaluateSentence

  const placeholders = getPlaceholders(written)
  const values = placeholders.map(({ written, isExpression }) =>
    isExpression
      ? compute(program, written.slice(2, -2).trim())
      : getVariableValues(program, [written], formatting)[0],
  )
  return replaceValuesSentence(
    written,
    placeholders.map(({ written }) => written),
    values,
  )
}

/**
 * The result of an expression may join the author's markup with an answer. So compute it again with escaped
 * answers. If the two results differ in more than the escaping, treat the whole result as plain text.
 */
function computeMarkup(program: RunningProgram, sentence: string) {
  const result = evaluateSentence(program, sentence)
  if (!/[&<>"']/.test(String(result))) return result
  const harmless = evaluateSentence(program, sentence, asText)
  return asSigns(String(harmless)) === asSigns(String(result)) ? harmless : asText(result)
}

function asText(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(asText)
  if (typeof value !== 'string') return value
  return value.replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`)
}

const asSigns = (text: string) =>
  text.replace(/&#(\d\d);/g, (_, code) => String.fromCharCode(Number(code)))
