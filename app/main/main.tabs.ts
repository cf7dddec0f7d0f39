import { APP, landingState } from '@/_core/config/app'
import { scope } from '@/_core/kernel/scope'
import { opensInThisApp } from '@/_core/navigation/opens-in-this-app'

/** A tab of the tab bar. `slot` is the part of the frame in which its screens are shown. */
export interface Tab {
  slot: 'content' | 'chat' | 'settings'
  icon: string
  title: string
  /** The name of the state with the tab's start screen. */
  state: string
}

/** Returns the tabs whose screens exist in this app. */
export function getTabs(): Tab[] {
  const tabs: Tab[] = [
    {
      slot: 'content',
      icon: 'fa-th-large',
      title: APP.defaultLoggedStateName ?? 'FEED',
      state: landingState(),
    },
  ]
  if (scope.isApproved && scope.hub?.settings?.enableChatFeature) {
    tabs.push({ slot: 'chat', icon: 'fa-comments', title: 'CHAT', state: 'app.chat.list' })
  }
  tabs.push({ slot: 'settings', icon: 'fa-cogs', title: 'SETTINGS', state: 'app.settings.home' })
  return tabs.filter(({ state }) => opensInThisApp(state))
}

/**
 * Whether a screen has the tab bar. Lists and settings do. Articles, courses and chat rooms use the whole
 * screen.
 */
export function hasTabs(screen: string) {
  const isPartOf = (...areas: string[]) => areas.some((area) => screen.split('.').includes(area))
  return (
    isPartOf('dashboard', 'feed', 'settings', 'participants') ||
    (isPartOf('network') && !screen.endsWith('network.entries.read')) ||
    (isPartOf('chat') && !screen.endsWith('chat.room'))
  )
}
