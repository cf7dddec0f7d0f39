import { locale } from '@/_core/i18n/dates'
import { translate } from '@/_core/i18n/translate'
import type { Course } from '@/_core/tenant/course'

export function coursePrice({ settings }: Course) {
  if (!settings) return ''
  const price = Number(settings.price)
  if (!price) return translate('FREE')
  const currency = String(settings.currency || 'EUR')
  // A hub may have entered a currency such as "€" or "credits". `toLocaleString` throws an error for anything
  // but a code of three letters.
  if (!/^[a-z]{3}$/i.test(currency)) return `${currency} ${price.toFixed(2)}`
  const digits = { minimumFractionDigits: 2, maximumFractionDigits: 2 }
  return price.toLocaleString([locale.value, 'en'], { style: 'currency', currency, ...digits })
}
