import { APP, landingState } from '@/_core/config/app'
import { scope } from '@/_core/kernel/scope'
import { opensInThisApp } from '@/_core/navigation/opens-in-this-app'

/** A tab shows the screens that stand in its slot of the frame. */
export interface Tab {
  slot: 'content' | 'chat' | 'settings'
  icon: string
  title: string
  /** Its first screen. */
  state: string
}

/** The tabs that lead somewhere. */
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

/** Reading and working take the whole screen; lists and settings leave the tabs in reach. */
export function hasTabs(screen: string) {
  const isPartOf = (...areas: string[]) => areas.some((area) => screen.split('.').includes(area))
  return (
    isPartOf('dashboard', 'feed', 'settings', 'participants') ||
    (isPartOf('network') && !screen.endsWith('network.entries.read')) ||
    (isPartOf('chat') && !screen.endsWith('chat.room'))
  )
}
