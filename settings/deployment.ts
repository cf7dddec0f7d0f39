/** `DEMO_PORT=8123 npm start` uses another port. */
const port = process.env.DEMO_PORT || 8100

/**
 * What a deployment supplies: hosts, keys and the name of the hub that the build serves. Each is an
 * environment variable. The values here lead to the local platform, so that nobody has to set
 * anything to develop and test; a production build takes none of them.
 */
export const localDeployment = {
  /** The file in settings/tenants. */
  CAVORA_TENANT: 'demo',

  CAVORA_API_HOST: `http://api.localhost:${port}`,
  CAVORA_IMAGES_HOST: `http://images.localhost:${port}`,
  CAVORA_STATIC_HOST: `http://static.localhost:${port}`,
  CAVORA_TRANSLATE_HOST: `http://translate.localhost:${port}`,
  /** Where the files service has the bytes of uploads sent. */
  CAVORA_UPLOADS_HOST: `http://uploads.localhost:${port}`,
  /** The remote pages that open inside the app, such as the file picker. */
  CAVORA_COMPONENTS_HOST: `http://components.localhost:${port}`,
  /** The access key of the file picker's page; 20 letters and digits. */
  CAVORA_FILEPICKER_KEY: 'localfilepicker00000',
  /** Where live streams come from. */
  CAVORA_STREAMS_HOST: `http://streams.localhost:${port}`,
  /** What the pages begin with that show the videos of others; they end in "/". */
  CAVORA_YOUTUBE_EMBED_URL: `http://videos.localhost:${port}/youtube/embed/`,
  CAVORA_VIMEO_EMBED_URL: `http://videos.localhost:${port}/vimeo/video/`,
  /**
   * An iPhone plays the videos of YouTube only within a web page. This is what one of the web client
   * begins with, which frames YouTube's own page for the video and the options that follow:
   * "https://hub.example.org/youtube#" gets "M7lc1UVf-VE?playsinline=1". May be missing.
   */
  CAVORA_YOUTUBE_PAGE_URL: '',
  /** Where the pictures of a map come from: zoom, column, row and the key are filled in. */
  CAVORA_MAPS_TILES_URL: `http://maps.localhost:${port}/tiles/{z}/{x}/{y}?key={key}`,
  /** The key of the maps service; 39 characters. */
  CAVORA_MAPS_KEY: 'local-maps-key'.padEnd(39, '0'),
  /** Whom every map has to name. */
  CAVORA_MAPS_CREDIT: 'Local maps',
  /** The web client, to which shared links lead. */
  CAVORA_CLIENT_HOST: `http://app.localhost:${port}`,
  /** The web site with the public profiles. */
  CAVORA_SOCIAL_HOST: `http://social.localhost:${port}`,
  /** The logo of the one account that people have for all of the maker's services. */
  CAVORA_ACCOUNT_LOGO_URL: `http://static.localhost:${port}/img/icons/account.png`,
  /** What everybody agrees with who makes an account. */
  CAVORA_PRIVACY_POLICY_URL: `http://static.localhost:${port}/legal/privacy-policy`,
  CAVORA_TERMS_OF_SERVICE_URL: `http://static.localhost:${port}/legal/terms-of-service`,
  /** What short links begin with; ends in "/". */
  CAVORA_SHORT_LINKS_URL: `http://go.localhost:${port}/`,
  /** The maker's domain: links to it are no outside links. */
  CAVORA_DOMAIN: 'localhost',

  CAVORA_CLIENT_ID: 'local-client',
  CAVORA_CLIENT_SECRET: 'local-client-secret',
  /** Encrypts the session at rest; 44 characters of the base64 alphabet. */
  CAVORA_TOKEN_PASS_PHRASE: 'bG9jYWwtcGFzcy1waHJhc2Utb2Ytbm8tc2VjcmVjeSE=',

  /** What the set-up of a second factor shows as an example; the key has 16 base32 characters. */
  CAVORA_TWO_FACTOR_EMAIL: 'name@example.org',
  CAVORA_TWO_FACTOR_ACCOUNT: 'name@example.org',
  CAVORA_TWO_FACTOR_KEY: 'EXAMPLEKEY234567',

  CAVORA_ITSME_HOST: `http://itsme.localhost:${port}`,
  CAVORA_ITSME_CLIENT_ID: 'localitsme',
  CAVORA_REPORTS_URL: `http://reports.localhost:${port}/reports`,
  CAVORA_REPORTS_KEY: '0'.repeat(32),
  /** The public address of the captcha service. */
  CAVORA_RECAPTCHA_HOST: `http://captcha.localhost:${port}`,
  /** Where its script fetches the rest of itself. */
  CAVORA_RECAPTCHA_FILES_URL: `http://captcha.localhost:${port}/recaptcha/`,
  CAVORA_RECAPTCHA_KEY: 'local-recaptcha-key',
  /** The outside service that mails what was written into a contact form. */
  CAVORA_FORMS_HOST: `http://forms.localhost:${port}`,
  CAVORA_ANALYTICS_URL: `http://analytics.localhost:${port}/collect`,
  CAVORA_ANALYTICS_ID: 'UA-00000000-1',
}

export type Deployment = typeof localDeployment

/** Empty in production, where the services send the URLs for uploads and live streams. */
const localOnly: (keyof Deployment)[] = ['CAVORA_UPLOADS_HOST', 'CAVORA_STREAMS_HOST']

export function readDeployment(
  environment: Record<string, string | undefined>,
  isProduction: boolean,
): Deployment {
  const keys = Object.keys(localDeployment) as (keyof Deployment)[]
  const isUsed = (key: keyof Deployment) => !isProduction || !localOnly.includes(key)
  const missing = keys.filter((key) => isUsed(key) && localDeployment[key] && !environment[key])
  if (isProduction && missing.length > 0) {
    throw new Error(`A production build needs these settings: ${missing.join(', ')}`)
  }
  const read = (key: keyof Deployment) => {
    const value = isUsed(key) ? environment[key] || localDeployment[key] : ''
    // What follows a host brings the "/".
    return key.endsWith('_HOST') ? value.replace(/\/+$/, '') : value
  }
  return Object.fromEntries(keys.map((key) => [key, read(key)])) as Deployment
}
