import { computed } from 'vue'
import { landingState } from '@/_core/config/app'
import { isOffered, sections } from '../sections'
import { networkFeeds } from './network-feeds'

const dashboard = { icon: 'fa-th', label: 'DASHBOARD', to: 'app.dashboard.home' }
const feed = { icon: 'fa-chart-network', label: 'FEED', to: 'app.feed.list' }
const { programs, people, library, news, events, tags, settings } = sections

/** The entries of the main menu. They follow changes of the user's rights, even while the menu is open. */
export function CavoraDashboardSidebarController() {
  const showDashboard = () => landingState() === dashboard.to

  return {
    head: computed(() => [showDashboard() ? dashboard : feed, ...[programs].filter(isOffered)]),
    feeds: computed(networkFeeds),
    hubSections: computed(() => [people, library, news, events, tags, settings].filter(isOffered)),
  }
}
