/** The oldest systems that the app supports. The build target and the native projects use these versions. */
export const oldestPhones = {
  ios: '16.4',
  /**
   * The oldest major version of Android's web view that the app supports. Phones update the web view
   * independently of Android.
   */
  webView: 114,
  /**
   * The oldest API level of Android that the app supports: that of Android 7, the first version that can
   * install the web view above.
   */
  androidApi: 24,
}

export const buildTarget = [`ios${oldestPhones.ios}`, `chrome${oldestPhones.webView}`]
