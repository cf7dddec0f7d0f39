import { ENVIRONMENT } from './environment'

/* What a build says of itself for tools and people. The app reads none of it, so no start loads it. */

export const CORE = { version: '1.18.2' }

export const PLATFORM = {
  name: 'mobile',
  skippedTasks: ['build', 'data-preload', 'serve', 'styles'],
  server: { port: 8081, startPath: '#' },
}

/** The further keys of `APP`. */
export const APP_NOTES = {
  core: 'app/_core',
  coreApp: 'app/cavora-core',
  rsyncDestination: '../cavora-',
  authentication: { oauthVersion: '1.0', responseType: 'token' },
  reports: { bugsnag: { apiKey: ENVIRONMENT.reports.apiKey, autoBreadcrumbs: '0' } },
}

/** The further keys of `ENVIRONMENT`. Times are in milliseconds. */
export const ENVIRONMENT_NOTES = {
  api: { followv1: `${__DEPLOYMENT__.CAVORA_API_HOST}/follow/v1/` },
  build: { baseHref: '/' },
  chain: { refreshInterval: { delta: 2500, max: 60_000, min: 10_000 } },
  components: {
    filepicker: `${ENVIRONMENT.api.static}/filepicker`,
    /** On the host of the programmes' own client. */
    simulator: '/client/#/simulate',
  },
  deeplinks: { urlScheme: 'zolvadi' },
  social: { unreadThreadsInterval: { delta: 2500, max: 60_000, min: 5000 } },
}
