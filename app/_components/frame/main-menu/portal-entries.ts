/*
 * Builds the menu entries for the current hub in a fixed order, and leaves out news, events or the
 * library where they do not apply.
 */
import { hubHasEvents } from '@/_components/events/read-events'
import { hubHasNews } from '@/_components/portal/cavora-news/read-news'
import { scope } from '@/_core/kernel/scope'

/** The ways to what the hub has written and collected. */
export function portalEntries() {
  // Without a hub, both settings are undefined, so the library is left out.
  const { hasItemsOnLibrary, disableLibrary } = scope.hub?.settings ?? {}
  const hasLibrary = scope.isApproved && hasItemsOnLibrary && !disableLibrary
  return [
    ...(hubHasNews() ? [{ icon: 'fa-newspaper', title: 'NEWS', state: 'app.news.list' }] : []),
    ...(hubHasEvents() ? [{ icon: 'fa-calendar', title: 'EVENTS', state: 'app.events.list' }] : []),
    { icon: 'fa-tags', title: 'TAGS', state: 'app.tags.list' },
    ...(hasLibrary ? [{ icon: 'fa-folder', title: 'LIBRARY', state: 'app.library.list' }] : []),
  ]
}
