import { APP, landingState } from '../config/app'

export const homeCrumb = { label: 'HOME', state: APP.defaultState }

/** As it is known while the screens are declared. */
export const landingCrumb = { label: APP.defaultLoggedStateName ?? 'HOME', state: landingState() }

export const courseCrumb = (state: string) => ({ label: '{{ course.content.name }}', state })

/** The last crumb of a screen that is named after what it shows. */
export const titleCrumb = (state: string) => ({ label: '{{ state.title }}', state })
