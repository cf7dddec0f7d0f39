import { APP, landingState } from '../config/app'

export interface Crumb {
  /** The label of the breadcrumb: the key of a text, or a placeholder such as "{{ state.title }}". */
  name: string
  /** The name of the state that the breadcrumb opens. */
  link: string
}

export const crumb = (name: string, link: string): Crumb => ({ name, link })

export const homeCrumb = crumb('HOME', APP.defaultState)

/**
 * The breadcrumb for the screen on which members land. It is created at the start of the app, so it ignores a
 * landing screen that the hub's settings choose later.
 */
export const landingCrumb = crumb(APP.defaultLoggedStateName ?? 'HOME', landingState())

export const courseCrumb = (link: string) => crumb('{{ course.content.name }}', link)

/** The last breadcrumb of a screen that has the name of its content as title, such as that of a news item. */
export const titleCrumb = (link: string) => crumb('{{ state.title }}', link)
