/** The port of the development server. `DEMO_PORT=8123 npm start` uses another one. */
const port = process.env.DEMO_PORT || 8100

/**
 * The settings of a deployment: hosts, keys and the tenant that the build serves. Each is an environment
 * variable. The values here are those of the local platform, so that development and tests need no settings.
 * A production build does not use them, and fails if a variable is missing that has a value here, except for
 * those in `localOnly`.
 */
export const localDeployment = {
  /** The hub or course that the build serves: the name of a file in settings/tenants, without ".ts". */
  CAVORA_TENANT: 'demo',

  CAVORA_API_HOST: `http://api.localhost:${port}`,
  CAVORA_IMAGES_HOST: `http://images.localhost:${port}`,
  CAVORA_STATIC_HOST: `http://static.localhost:${port}`,
  CAVORA_TRANSLATE_HOST: `http://translate.localhost:${port}`,
  /** The host to which the app uploads files. The files service returns URLs on this host. */
  CAVORA_UPLOADS_HOST: `http://uploads.localhost:${port}`,
  /** The host of remote pages that open inside the app, such as the file picker. */
  CAVORA_COMPONENTS_HOST: `http://components.localhost:${port}`,
  /** The key that gives the app access to the service of the file picker: 20 letters and digits. */
  CAVORA_FILEPICKER_KEY: 'localfilepicker00000',
  /** The host of live streams. */
  CAVORA_STREAMS_HOST: `http://streams.localhost:${port}`,
  /**
   * The URLs from which the app embeds videos of YouTube and Vimeo. They end in "/", and the app appends the
   * id of the video.
   */
  CAVORA_YOUTUBE_EMBED_URL: `http://videos.localhost:${port}/youtube/embed/`,
  CAVORA_VIMEO_EMBED_URL: `http://videos.localhost:${port}/vimeo/video/`,
  /**
   * On an iPhone, YouTube videos play only inside a page of a web site. This is the URL of such a page in the
   * web client, to which the app appends the video's id and options: "https://hub.example.org/youtube#"
   * becomes "https://hub.example.org/youtube#M7lc1UVf-VE?playsinline=1". Optional.
   */
  CAVORA_YOUTUBE_PAGE_URL: '',
  /** The URL of map tiles. The app fills in the zoom level, the column (x), the row (y) and the key. */
  CAVORA_MAPS_TILES_URL: `http://maps.localhost:${port}/tiles/{z}/{x}/{y}?key={key}`,
  /** The key that gives the app access to the tiles of the maps service: 39 characters. */
  CAVORA_MAPS_KEY: 'local-maps-key'.padEnd(39, '0'),
  /** The attribution that every map must show. */
  CAVORA_MAPS_CREDIT: 'Local maps',
  /** The host of the web client. Shared links lead to it. */
  CAVORA_CLIENT_HOST: `http://app.localhost:${port}`,
  /** The host of the web site with the public profiles. */
  CAVORA_SOCIAL_HOST: `http://social.localhost:${port}`,
  /**
   * The URL of the logo for the user account, with which people sign in to all services of the app's maker.
   */
  CAVORA_ACCOUNT_LOGO_URL: `http://static.localhost:${port}/img/icons/account.png`,
  /** The URLs of the documents that people accept when they create an account. */
  CAVORA_PRIVACY_POLICY_URL: `http://static.localhost:${port}/legal/privacy-policy`,
  CAVORA_TERMS_OF_SERVICE_URL: `http://static.localhost:${port}/legal/terms-of-service`,
  /**
   * The URL with which all short links to events begin. It ends in "/", and the code of the event follows.
   */
  CAVORA_SHORT_LINKS_URL: `http://go.localhost:${port}/`,
  /**
   * The domain of the app's maker. Links to other domains open only after the user has confirmed, and the app
   * recognises by this domain which images the files service has stored.
   */
  CAVORA_DOMAIN: 'localhost',

  CAVORA_CLIENT_ID: 'local-client',
  CAVORA_CLIENT_SECRET: 'local-client-secret',
  /** The key that encrypts the stored session. It has 44 characters of the base64 alphabet. */
  CAVORA_TOKEN_PASS_PHRASE: 'bG9jYWwtcGFzcy1waHJhc2Utb2Ytbm8tc2VjcmVjeSE=',

  /**
   * The example values that the app shows when a user sets up two-factor authentication. The key has 16
   * base32 characters.
   */
  CAVORA_TWO_FACTOR_EMAIL: 'name@example.org',
  CAVORA_TWO_FACTOR_ACCOUNT: 'name@example.org',
  CAVORA_TWO_FACTOR_KEY: 'EXAMPLEKEY234567',

  CAVORA_ITSME_HOST: `http://itsme.localhost:${port}`,
  CAVORA_ITSME_CLIENT_ID: 'localitsme',
  CAVORA_REPORTS_URL: `http://reports.localhost:${port}/reports`,
  CAVORA_REPORTS_KEY: '0'.repeat(32),
  /** The host of the external captcha service. */
  CAVORA_RECAPTCHA_HOST: `http://captcha.localhost:${port}`,
  /** The URL from which the script of the captcha service loads its other files. */
  CAVORA_RECAPTCHA_FILES_URL: `http://captcha.localhost:${port}/recaptcha/`,
  CAVORA_RECAPTCHA_KEY: 'local-recaptcha-key',
  /** The host of the external service that emails what was written in a contact form. */
  CAVORA_FORMS_HOST: `http://forms.localhost:${port}`,
  CAVORA_ANALYTICS_URL: `http://analytics.localhost:${port}/collect`,
  CAVORA_ANALYTICS_ID: 'UA-00000000-1',
}

export type Deployment = typeof localDeployment

/**
 * Settings that only the local platform needs. They are empty in production, where the services return the
 * complete URLs for uploads and live streams.
 */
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
  // Without a scheme, the app would take a host for a path of its own, and could not start. The native apps
  // block requests over "http://".
  const invalid = keys.filter((key) => {
    const value = environment[key]
    return isUsed(key) && /_(HOST|URL)$/.test(key) && value && !value.startsWith('https://')
  })
  if (isProduction && invalid.length > 0) {
    throw new Error(
      `In a production build, these settings must begin with "https://": ${invalid.join(', ')}`,
    )
  }
  const read = (key: keyof Deployment) => {
    const value = isUsed(key) ? environment[key] || localDeployment[key] : ''
    // Remove a "/" from the end of a host, because the paths that are appended to it begin with "/".
    return key.endsWith('_HOST') ? value.replace(/\/+$/, '') : value
  }
  return Object.fromEntries(keys.map((key) => [key, read(key)])) as Deployment
}
