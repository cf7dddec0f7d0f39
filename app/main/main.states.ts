/*
 * Declares the public screens as a tree of router states, in which a dotted name makes a state the
 * child of another and appends its URL to the parent's. The root of the tree holds the hub,
 * country and language, with preloaded values as defaults. The introduction targets the router's
 * outermost unnamed view, so it takes the place of the frame, and its own children fill its
 * `content` view.
 */
import type { Component } from 'vue'
import { DATA_PRELOAD } from '@/_core/config/data-preload'
import { crumb } from '@/_core/navigation/bread-crumbs'
import type { LoadView, ScreenState } from '@/_core/navigation/router'
import { Resolve_SplashScreen, ResolveWelcome } from './main.guards'
import Introduction from './main.introduction.mobile.vue'
import Welcome from './main.introduction.welcome.mobile.vue'

/** The first screen of a visitor is part of the main bundle: on its own, it would need a dozen requests. */
const builtIn =
  (view: Component): LoadView =>
  async () => ({ default: view })

/**
 * `as const` keeps the literal types, which would otherwise widen to string.
 */
const forVisitors = { stateType: 'PUBLIC', redirectTo: 'defaultLoggedState' } as const
/**
 * Shared, so that the trail of the courses screen starts at the welcome screen.
 */
const welcomeCrumb = crumb('HOME', 'app.introduction.welcome')

/**
 * For example, "/hub/br/en" alone matches `app.home`, whose own URL is empty.
 */
export const mainStates: ScreenState[] = [
  {
    name: 'app',
    abstract: true,
    url: '/:hubsSlug/:countriesSlug/:languagesSlug?doBootstrap',
    params: {
      hubsSlug: DATA_PRELOAD.hubsSlug,
      countriesSlug: DATA_PRELOAD.country,
      languagesSlug: DATA_PRELOAD.language,
    },
    guards: { splashScreen: Resolve_SplashScreen },
    views: { '': () => import('./main.framed.mobile.vue') },
  },
  {
    name: 'app.home',
    url: '',
    data: forVisitors,
    guards: { page: ResolveWelcome },
  },
  {
    name: 'app.introduction',
    abstract: true,
    url: '/introduction',
    views: { '@': builtIn(Introduction) },
  },
  {
    name: 'app.introduction.welcome',
    url: '/welcome',
    data: { ...forVisitors, breadCrumb: [welcomeCrumb] },
    views: { content: builtIn(Welcome) },
  },
  {
    name: 'app.introduction.features',
    url: '/features',
    data: { ...forVisitors, breadCrumb: [crumb('HOME', 'app.introduction.features')] },
    views: { content: () => import('./main.introduction.features.mobile.vue') },
  },
  {
    name: 'app.introduction.courses',
    url: '/courses',
    data: {
      ...forVisitors,
      breadCrumb: [welcomeCrumb, crumb('COURSES', 'app.introduction.courses')],
    },
    views: { content: () => import('./main.introduction.courses.mobile.vue') },
  },
]
