import { APP, landingState } from '../config/app'

export interface Crumb {
  /** The key of a text, or a placeholder for a title. */
  name: string
  /** The name of a state. */
  link: string
}

export const crumb = (name: string, link: string): Crumb => ({ name, link })

export const homeCrumb = crumb('HOME', APP.defaultState)

/** The landing screen, as far as it is known when the screens are declared. */
export const landingCrumb = crumb(APP.defaultLoggedStateName ?? 'HOME', landingState())

export const courseCrumb = (link: string) => crumb('{{ course.content.name }}', link)

/** The last crumb of a screen whose title is the name of its content. */
export const titleCrumb = (link: string) => crumb('{{ state.title }}', link)
