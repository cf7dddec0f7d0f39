import { ENVIRONMENT } from './environment'

/* Facts about the build, for tools and people. The app doesn't import this file, so no user downloads it. */

export const CORE = { version: '1.18.2' }

export const PLATFORM = {
  name: 'mobile',
  skippedTasks: ['build', 'data-preload', 'serve', 'styles'],
  server: { port: 8081, startPath: '#' },
}

/** More keys of `APP`, which the app itself doesn't need. */
export const APP_NOTES = {
  core: 'app/_core',
  coreApp: 'app/cavora-core',
  rsyncDestination: '../cavora-',
  authentication: { oauthVersion: '1.0', responseType: 'token' },
  reports: { bugsnag: { apiKey: ENVIRONMENT.reports.apiKey, autoBreadcrumbs: '0' } },
}

/** More keys of `ENVIRONMENT`, which the app itself doesn't need. Times are in milliseconds. */
export const ENVIRONMENT_NOTES = {
  api: { followv1: `${__DEPLOYMENT__.CAVORA_API_HOST}/follow/v1/` },
  build: { baseHref: '/' },
  chain: { refreshInterval: { delta: 2500, max: 60_000, min: 10_000 } },
  components: {
    filepicker: `${ENVIRONMENT.api.static}/filepicker`,
    /** A path on the host of the web client for care programmes. */
    simulator: '/client/#/simulate',
  },
  deeplinks: { urlScheme: 'zolvadi' },
  social: { unreadThreadsInterval: { delta: 2500, max: 60_000, min: 5000 } },
}
