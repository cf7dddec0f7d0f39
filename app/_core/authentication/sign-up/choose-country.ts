import { service } from '../../kernel/service'
import { AppModal } from '../../ui/app-modal'
import type { LocationCountry } from '../authorization-records'

/** Lets the user find a country in a list. Rejects when the user cancels. */
export const ChooseCountry = service('ChooseCountry', () => {
  const { open } = AppModal().fromTemplateUrl<LocationCountry[], LocationCountry>(
    () => import('./choose-country.vue'),
  )
  return { open }
})

/** Flags are written with the two letters of their country. */
export const flagOf = ({ isoCode }: LocationCountry) =>
  String.fromCodePoint(...[...isoCode].map((letter) => 0x1f1a5 + letter.charCodeAt(0)))
