import { localDeployment } from '../settings/deployment.ts'

const hostname = (address: string) => new URL(address).hostname

/**
 * The URL of the simulated service for webinar meetings. It is not among the app's settings, because the app
 * gets the URL of each meeting from the record of the webinar.
 */
export const meetingsAddress = localDeployment.CAVORA_CLIENT_HOST.replace('//app.', '//meet.')

/** The host names of the simulated services. Requests to any other host are for the files of the app. */
export const hosts = {
  analytics: hostname(localDeployment.CAVORA_ANALYTICS_URL),
  api: hostname(localDeployment.CAVORA_API_HOST),
  captcha: hostname(localDeployment.CAVORA_RECAPTCHA_HOST),
  components: hostname(localDeployment.CAVORA_COMPONENTS_HOST),
  forms: hostname(localDeployment.CAVORA_FORMS_HOST),
  identityProvider: hostname(localDeployment.CAVORA_ITSME_HOST),
  images: hostname(localDeployment.CAVORA_IMAGES_HOST),
  maps: hostname(localDeployment.CAVORA_MAPS_TILES_URL),
  meetings: hostname(meetingsAddress),
  reports: hostname(localDeployment.CAVORA_REPORTS_URL),
  shortLinks: hostname(localDeployment.CAVORA_SHORT_LINKS_URL),
  streams: hostname(localDeployment.CAVORA_STREAMS_HOST),
  static: hostname(localDeployment.CAVORA_STATIC_HOST),
  translate: hostname(localDeployment.CAVORA_TRANSLATE_HOST),
  uploads: hostname(localDeployment.CAVORA_UPLOADS_HOST),
  videos: hostname(localDeployment.CAVORA_YOUTUBE_EMBED_URL),
}

/**
 * Whether a request's Host header names a simulated service. Ignores the port, because tests listen on random
 * ports.
 */
export const isSimulatedHost = (host = '') =>
  Object.values(hosts).includes(host.replace(/:\d+$/, ''))
