import type { RawParams, StateDeclaration } from '@uirouter/core'
import { scope } from '../kernel/scope'

/** The current screen with its title, and the one before it. */
export interface NavigationRecord {
  toState: StateDeclaration
  toParams: RawParams
  fromState: StateDeclaration
  fromParams: RawParams
  /** True while a transition is running. */
  changing: boolean
  /**
   * Whether signed-in users may open screens for visitors. While the app starts, they are redirected to their
   * landing screen instead.
   */
  skipRedirect: boolean
  /** The title of the current screen, translated. */
  title: string
  /** The screen that the button "BACK" of a hub's page opens, or false on all other screens. */
  back?: [name: string, params: RawParams] | false
  /** The CSS class that the document's body has for the current screen, such as "state-feed-list". */
  className?: string
  /** The tag of the language in the current URL. It is also a CSS class of the document's body. */
  language?: string
}

declare module '../kernel/scope' {
  interface SharedScope {
    /**
     * The current and the previous screen. Written by `follow-screens.run.ts`, except for `title`, which
     * every screen sets.
     */
    state: NavigationRecord
  }
}

const createNavigationRecord = (): NavigationRecord => ({
  toState: {},
  toParams: {},
  fromState: {},
  fromParams: {},
  changing: true,
  skipRedirect: false,
  title: 'PAGE',
})

scope.state = createNavigationRecord()
