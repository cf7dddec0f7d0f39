import { ENVIRONMENT } from './environment'

/*
 * Information about the build for developers and their tools. The app doesn't import this file, so the build
 * that users download doesn't contain it.
 */

export const CORE = { version: '1.18.2' }

export const PLATFORM = {
  name: 'mobile',
  skippedTasks: ['build', 'data-preload', 'serve', 'styles'],
  server: { port: 8081, startPath: '#' },
}

/** Further options of the app, like those in `APP`, that only developers and their tools need. */
export const APP_NOTES = {
  core: 'app/_core',
  coreApp: 'app/cavora-core',
  rsyncDestination: '../cavora-',
  authentication: { oauthVersion: '1.0', responseType: 'token' },
  reports: { bugsnag: { apiKey: ENVIRONMENT.reports.apiKey, autoBreadcrumbs: '0' } },
}

/**
 * Further URLs and settings, like those in `ENVIRONMENT`, that only developers and their tools need. Times
 * are in milliseconds.
 */
export const ENVIRONMENT_NOTES = {
  api: { followv1: `${__DEPLOYMENT__.CAVORA_API_HOST}/follow/v1/` },
  build: { baseHref: '/' },
  chain: { refreshInterval: { delta: 2500, max: 60_000, min: 10_000 } },
  components: {
    filepicker: `${ENVIRONMENT.api.static}/filepicker`,
    /** The path of the programme simulator, on the host of the web client for care programmes. */
    simulator: '/client/#/simulate',
  },
  deeplinks: { urlScheme: 'zolvadi' },
  social: { unreadThreadsInterval: { delta: 2500, max: 60_000, min: 5000 } },
}
