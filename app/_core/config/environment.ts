const deployment = __DEPLOYMENT__

const api = deployment.CAVORA_API_HOST

/** The URLs of the platform's services, and the settings of third-party services. */
export const ENVIRONMENT = {
  /** The name of the environment: "PRODUCTION" in every build, "DEVELOPMENT" in the development server. */
  name: __ENVIRONMENT_NAME__,
  /**
   * The environment whose translations the app loads. It is a segment in the URLs of the translation files.
   */
  environment: 'PRODUCTION',

  api: {
    authorizationV1: `${api}/authorization/v1`,
    cavoraV1: `${api}/qln/v1`,
    cavoraV2: `${api}/qln/v2`,
    chain: `${api}/chain/v2/`,
    chainV1: `${api}/chain/v1/`,
    clientUrl: deployment.CAVORA_CLIENT_HOST,
    components: deployment.CAVORA_COMPONENTS_HOST,
    files: `${api}/files/v1/`,
    filesV1: `${api}/files/v1`,
    filesV2: `${api}/files/v2`,
    follow: `${api}/follow/v2/`,
    forms: deployment.CAVORA_FORMS_HOST,
    hostname: deployment.CAVORA_DOMAIN,
    notification: `${api}/not/v2/`,
    profile: `${api}/profile/v3/`,
    profileV2: `${api}/profile/v2`,
    profileV3: `${api}/profile/v3`,
    social: `${api}/social/v1/`,
    socialV1: `${api}/social/v1`,
    socialWs: `${api}/social/ws`,
    static: deployment.CAVORA_STATIC_HOST,
    translate: deployment.CAVORA_TRANSLATE_HOST,
  },
  cdn: {
    downloadFilesPath: '/files/v1',
    i18n: deployment.CAVORA_TRANSLATE_HOST,
    images: deployment.CAVORA_IMAGES_HOST,
    imagesHost: new URL(deployment.CAVORA_IMAGES_HOST).host,
  },
  /** The maximum width and the quality of the images in texts that users or editors have written. */
  file: { maxWidth: 650, path: api, quality: 100 },
  url: {
    social: { profile: `${deployment.CAVORA_SOCIAL_HOST}/u/` },
    accountLogo: deployment.CAVORA_ACCOUNT_LOGO_URL,
    privacyPolicy: deployment.CAVORA_PRIVACY_POLICY_URL,
    termsOfService: deployment.CAVORA_TERMS_OF_SERVICE_URL,
    shortLinks: deployment.CAVORA_SHORT_LINKS_URL,
    youtube: deployment.CAVORA_YOUTUBE_EMBED_URL,
    vimeo: deployment.CAVORA_VIMEO_EMBED_URL,
    youtubePage: deployment.CAVORA_YOUTUBE_PAGE_URL,
  },
  /** The platform's own origins for iframes, media and remote views. The app does not read this list. */
  sce: [`https://*.${deployment.CAVORA_DOMAIN}/**`, 'self'],

  authentication: {
    /** The API token is empty on purpose: no request needs it, and anybody could read it in the build. */
    apiToken: '',
    clientId: deployment.CAVORA_CLIENT_ID,
    clientSecret: deployment.CAVORA_CLIENT_SECRET,
    supportsTokenAccess: false,
    supportsItsme: false,
    tokenPassPhrase: deployment.CAVORA_TOKEN_PASS_PHRASE,
  },
  twoFactor: {
    email: deployment.CAVORA_TWO_FACTOR_EMAIL,
    account: deployment.CAVORA_TWO_FACTOR_ACCOUNT,
    sharedKey: deployment.CAVORA_TWO_FACTOR_KEY,
  },
  itsme: {
    client_id: deployment.CAVORA_ITSME_CLIENT_ID,
    response_type: 'code',
    scope: 'openid service:ORVANENV_LOGIN profile phone email address',
    urls: {
      authorization: `${deployment.CAVORA_ITSME_HOST}/oidc/authorization`,
      registration: `${deployment.CAVORA_ITSME_HOST}/oidc/register`,
      token: `${deployment.CAVORA_ITSME_HOST}/oidc/token`,
      userinfo: `${deployment.CAVORA_ITSME_HOST}/oidc/userinfo`,
    },
  },
  components: { profileWidget: `${deployment.CAVORA_STATIC_HOST}/profile-widget` },
  filepicker: { key: deployment.CAVORA_FILEPICKER_KEY },
  googleAnalytics: deployment.CAVORA_ANALYTICS_ID,
  googleAnalyticsUrl: deployment.CAVORA_ANALYTICS_URL,
  googleAnalyticsName: 'ga-cavora-production',
  googleRecaptcha: deployment.CAVORA_RECAPTCHA_KEY,
  googleRecaptchaUrl: deployment.CAVORA_RECAPTCHA_HOST,
  maps: {
    tiles: deployment.CAVORA_MAPS_TILES_URL,
    key: deployment.CAVORA_MAPS_KEY,
    credit: deployment.CAVORA_MAPS_CREDIT,
  },
  /**
   * The settings of the push service. `appId` is empty because the app reads it from the hub's mobile
   * settings.
   */
  oneSignal: { appId: '', debug: false },
  reports: { url: deployment.CAVORA_REPORTS_URL, apiKey: deployment.CAVORA_REPORTS_KEY },

  chat: { mobile: { isEnabled: true }, web: { isEnabled: true } },
  /**
   * The automatic sign-out of inactive users. `idle` is the number of seconds without a touch until a warning
   * appears, and `timeout` the number of seconds that the warning then counts down.
   */
  idle: { isEnabled: false, idle: 7200, timeout: 30 },
  /** The sections of a profile that every profile request includes. */
  profile: { informations: ['BIOGRAPHY', 'CONTACTS'] },
}
