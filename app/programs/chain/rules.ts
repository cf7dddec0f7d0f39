/**
 * Checks the answers to the questions of a programme. The functions return translated error and help texts.
 */
import { locale } from '@/_core/i18n/dates'
import { translate } from '@/_core/i18n/translate'
import type { ShownChain } from './use-shown-chain'

export const choiceError = (chain: ShownChain) =>
  chain.answer === undefined ? translate('COMPONENT.CHAIN_RADIO.VALIDATION.REQUIRED') : undefined

export function ticksError({ values = [], validation, noneAboveSelected }: ShownChain) {
  if (noneAboveSelected) return
  const { minValue, maxValue } = validation ?? {}
  const checkedCount = values.filter(({ checked }) => checked).length
  if (minValue && checkedCount < minValue)
    return translate('COMPONENT.CHAIN_CHECKBOX.VALIDATION.MIN', { minValue })
  if (checkedCount === 0) return translate('COMPONENT.CHAIN_CHECKBOX.VALIDATION.REQUIRED')
  if (maxValue && checkedCount > maxValue)
    return translate('COMPONENT.CHAIN_CHECKBOX.VALIDATION.MAX', { maxValue })
}

export function ticksHelp({ validation }: ShownChain) {
  const { minValue, maxValue } = validation ?? {}
  if (typeof maxValue !== 'number') return
  return typeof minValue === 'number'
    ? translate('COMPONENT.CHAIN_CHECKBOX.HELP.BETWEEN', { minValue, maxValue })
    : translate('COMPONENT.CHAIN_CHECKBOX.HELP.LESS', { maxValue })
}

export const calculateStepFromDecimals = (decimals: number) => 1 / 10 ** decimals

const formatNumber = (value: number, { decimals }: ShownChain) =>
  value.toLocaleString([locale.value, 'en'], { minimumFractionDigits: decimals ?? 0 })

const decimalSign = () => ((0.5).toLocaleString([locale.value, 'en']).includes(',') ? ',' : '.')

export const writeNumber = (value: number) => String(value).replace('.', decimalSign())

/**
 * Reads a number with a point or a comma. Rejects numbers that may mean thousands, such as "1.500" in Dutch.
 */
export function readNumber(entry: string) {
  const text = entry.trim()
  const mayBeThousands = /^[-+]?[1-9]\d{0,2}[.,]\d{3}$/.test(text) && !text.includes(decimalSign())
  if (mayBeThousands || !/^[-+]?(\d+[.,]?\d*|[.,]\d+)$/.test(text)) return undefined
  return Number(text.replace(',', '.'))
}

export function numberError(value: number | undefined, chain: ShownChain) {
  const { minValue, maxValue } = chain.validation ?? {}
  const decimals = chain.decimals ?? 0
  if (value === undefined) return translate('COMPONENT.CHAIN_NUMBER.VALIDATION.REQUIRED')
  if (value < (minValue ?? -Infinity))
    return translate('COMPONENT.CHAIN_NUMBER.VALIDATION.MIN', {
      minValue: formatNumber(minValue!, chain),
    })
  if (value > (maxValue ?? Infinity))
    return translate('COMPONENT.CHAIN_NUMBER.VALIDATION.MAX', {
      maxValue: formatNumber(maxValue!, chain),
    })
  // Show an error if the number has too many decimals. Allow for a tiny difference, because floating-point
  // numbers are not exact.
  const steps = (value - (minValue ?? 0)) * 10 ** decimals
  if (Math.abs(steps - Math.round(steps)) > 1e-6)
    return translate('COMPONENT.CHAIN_NUMBER.VALIDATION.STEP', { decimals })
}

export function numberHelp(chain: ShownChain) {
  const { minValue, maxValue } = chain.validation ?? {}
  if (typeof maxValue !== 'number' || !(minValue || maxValue)) return
  const highest = { maxValue: formatNumber(maxValue, chain) }
  return typeof minValue === 'number'
    ? translate('COMPONENT.CHAIN_NUMBER.HELP.BETWEEN', {
        ...highest,
        minValue: formatNumber(minValue, chain),
      })
    : translate('COMPONENT.CHAIN_NUMBER.HELP.LESS', highest)
}

export function lengthError(text: string, { validation }: ShownChain) {
  const { minLength, maxLength } = validation ?? {}
  if (minLength && !text.trim()) return translate('COMPONENT.CHAIN_OPEN_TEXT.VALIDATION.REQUIRED')
  if (minLength && text.length < minLength)
    return translate('COMPONENT.CHAIN_OPEN_TEXT.VALIDATION.MINLENGTH', { minLength })
  if (maxLength && text.length > maxLength)
    return translate('COMPONENT.CHAIN_OPEN_TEXT.VALIDATION.MAXLENGTH', { maxLength })
}

export function lengthHelp({ length }: string, { validation }: ShownChain) {
  const { minLength, maxLength } = validation ?? {}
  if (minLength && length < minLength)
    return translate('COMPONENT.CHAIN_OPEN_TEXT.HELP.MINIMUM', { value: minLength - length })
  if (maxLength && length > maxLength)
    return translate('COMPONENT.CHAIN_OPEN_TEXT.HELP.EXCEEDED', { value: length - maxLength })
  if (minLength && maxLength)
    return translate('COMPONENT.CHAIN_OPEN_TEXT.HELP.REMAINING', { value: maxLength - length })
}
