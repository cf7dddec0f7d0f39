/** The oldest systems that the app runs on. The build is made for them, and the shell asks for them. */
export const oldestPhones = {
  ios: '16.4',
  /** Android brings its web view up to date apart from the system. */
  webView: 114,
  /** Android 7, the first that gets such a web view. */
  androidApi: 24,
}

export const buildTarget = [`ios${oldestPhones.ios}`, `chrome${oldestPhones.webView}`]
