import { hubHasEvents } from '@/_components/events/read-events'
import { hubHasNews } from '@/_components/portal/cavora-news/read-news'
import { scope } from '@/_core/kernel/scope'
import { opensInThisApp } from '@/_core/navigation/opens-in-this-app'

/** A part of the app with an entry in the main menu and on the dashboard. */
export interface Section {
  icon: string
  /** The translation key of the section's name. */
  label: string
  to: string
  /** Returns whether the hub has this section for the current user. */
  isAvailable(): unknown
}

const hasPendingPrograms = () =>
  scope.hasPulsaroTenantIntegration && scope.isApproved && (scope.programs?.count ?? 0) > 0

const isInNetworks = () => scope.isApproved && scope.hasNetworks

function hubHasLibrary() {
  const { hasItemsOnLibrary, disableLibrary } = scope.hub?.settings ?? {}
  return hasItemsOnLibrary && !disableLibrary
}

const section = (icon: string, label: string, to: string, isAvailable: Section['isAvailable']) => ({
  icon,
  label,
  to,
  isAvailable,
})

// prettier-ignore
export const sections = {
  programs: section('fa-tasks', 'PROGRAMS.LIST.TITLE', 'app.programs.list', hasPendingPrograms),
  network: section('fa-chart-network', 'SOCIALNETWORK.FEED', 'app.network.global', isInNetworks),
  people: section('fa-users', 'SOCIALNETWORK.PARTICIPANTS', 'app.participants.home.community', isInNetworks),
  library: section('fa-folder-open', 'LIBRARY', 'app.library.list', hubHasLibrary),
  news: section('fa-newspaper', 'NEWS', 'app.news.list', hubHasNews),
  events: section('fa-calendar-check', 'EVENTS', 'app.events.list', hubHasEvents),
  tags: section('fa-tags', 'TAGS', 'app.tags.list', () => true),
  settings: section('fa-cogs', 'SETTINGS', 'app.settings.home', () => true),
}

export const isOffered = ({ isAvailable, to }: Section) =>
  Boolean(isAvailable()) && opensInThisApp(to)
