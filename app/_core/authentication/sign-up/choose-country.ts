import { service } from '../../kernel/service'
import { AppModal } from '../../ui/app-modal'
import type { LocationCountry } from '../authorization-records'

/** Lets the user find a country in a list. */
export const ChooseCountry = service('ChooseCountry', () => {
  const { open } = AppModal().fromTemplateUrl<LocationCountry[], LocationCountry>(
    () => import('./choose-country.vue'),
  )
  return { open }
})
