import { APP } from '../config/app'

export const homeCrumb = { label: 'HOME', state: APP.defaultState }

/** The last crumb of a screen that is named after what it shows. */
export const titleCrumb = (state: string) => ({ label: '{{ state.title }}', state })
