/** The oldest systems that the app supports. The build target and the native projects use these versions. */
export const oldestPhones = {
  ios: '16.4',
  /** The major version of Android's web view, which is updated independently of the system. */
  webView: 114,
  /** The API level of Android 7, the first version that can install this web view. */
  androidApi: 24,
}

export const buildTarget = [`ios${oldestPhones.ios}`, `chrome${oldestPhones.webView}`]
