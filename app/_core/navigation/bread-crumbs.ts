import { APP, landingState } from '../config/app'

export interface Crumb {
  /** The key of a text, or a placeholder for a title. */
  name: string
  /** The name of a state. */
  link: string
}

export const crumb = (name: string, link: string): Crumb => ({ name, link })

export const homeCrumb = crumb('HOME', APP.defaultState)

/** As it is known while the screens are declared. */
export const landingCrumb = crumb(APP.defaultLoggedStateName ?? 'HOME', landingState())

export const courseCrumb = (link: string) => crumb('{{ course.content.name }}', link)

/** The last crumb of a screen that is named after what it shows. */
export const titleCrumb = (link: string) => crumb('{{ state.title }}', link)
