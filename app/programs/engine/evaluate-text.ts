import type { RunningProgram } from '@/_core/data/records/program'
import type { Maybe } from '@/_core/kernel/optional'
import { evaluateSentence } from './evaluate-sentence'
import { getPlaceholders, replaceValuesSentence } from './notation'
import { getVariableValues } from './variables'
import { withoutClosedBranches } from './path'

/** Returns a plain text of a programme for display, with its variables and expressions replaced. */
export const evaluateText = (program: RunningProgram, text: Maybe<string>) =>
  fillPlaceholders(withoutClosedBranches(program), text, false, [])

/** Like `evaluateText`, for HTML: keeps the author's markup and escapes the user's answers. */
export const evaluateRichText = (program: RunningProgram, html: Maybe<string>) =>
  fillPlaceholders(withoutClosedBranches(program), html, true, [])

/**
 * Replaces the variables and expressions in a text. `openVariables` lists the variables that are being
 * replaced at the moment, because the label of an option may contain its own variable and would cause an
 * endless loop.
 */
function fillPlaceholders(
  program: RunningProgram,
  text: Maybe<string>,
  isRich: boolean,
  openVariables: string[],
) {
  const written = String(text ?? '')
  const formatting = {
    showLabel: (label: string, name: string): string | undefined =>
      openVariables.includes(name)
        ? undefined
        : fillPlaceholders(program, label, isRich, [...openVariables, name]),
    showValue: (value: unknown) => (isRich ? escapeHtml(value) : value),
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
  const escaped = evaluateSentence(program, sentence, undefined, escapeHtml)
  return unescapeHtml(String(escaped)) === unescapeHtml(String(result))
    ? escaped
    : escapeHtml(result)
}

function escapeHtml(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(escapeHtml)
  if (typeof value !== 'string') return value
  return value.replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`)
}

const unescapeHtml = (text: string) =>
  text.replace(/&#(\d\d);/g, (_, code) => String.fromCharCode(Number(code)))
