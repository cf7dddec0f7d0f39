/**
 * Generates the native projects for Android and iOS around the built app: `npm run shell`. Each run deletes
 * the folders `android` and `ios`, so changes in them are lost.
 */
import { execSync } from 'node:child_process'
import { rmSync, writeFileSync } from 'node:fs'
import { oldestPhones } from '../settings/oldest-phones.ts'
import { finishAndroid } from './shell/android.ts'
import { finishIos } from './shell/ios.ts'
import { paintPictures } from './shell/pictures.ts'
import { readRelease, type Release } from './shell/release.ts'

const configOf = ({ appId, appName, webDir, background }: Release) => ({
  appId,
  appName,
  webDir,
  server: { errorPath: 'cannot-start.html' },
  android: { minWebViewVersion: oldestPhones.webView },
  // Otherwise the shell handles all notifications, and drops those of the push plug-in.
  ios: { handleApplicationNotifications: false },
  plugins: {
    SplashScreen: {
      // The app hides the splash screen itself. This is the limit in case the app does not start.
      launchShowDuration: 10_000,
      backgroundColor: background,
      androidScaleType: 'CENTER_CROP',
    },
    // The clock and battery are dark on the app's white background, even if the phone is in dark mode.
    StatusBar: { style: 'LIGHT', backgroundColor: '#FFFFFF' },
    // The page itself leaves space for the system bars, from its first frame on.
    SystemBars: { style: 'LIGHT', initialViewportFitValueHint: 'cover' },
  },
})

/** The Capacitor command needs a newer Node.js than the app. Only this script downloads the two. */
const tools = '--package=node@22 --package=@capacitor/cli@8.6.2'

function cap(args: string) {
  // The app does not use the phone's location. The app store rejects code that could use it without a reason.
  const env = { ...process.env, ONESIGNAL_DISABLE_LOCATION: 'true' }
  const command = `npm exec --yes --prefer-offline --loglevel=error ${tools} -- cap ${args}`
  execSync(command, { stdio: 'inherit', env })
}

async function makeProjects() {
  const release = await readRelease()
  for (const folder of ['android', 'ios']) rmSync(folder, { recursive: true, force: true })
  writeFileSync('capacitor.config.json', JSON.stringify(configOf(release), undefined, 2))

  cap('add android')
  finishAndroid(release)
  // As a Swift package, the push plug-in would add a second, different copy of Cordova to the shell.
  cap('add ios --packagemanager CocoaPods')
  finishIos(release)
  // Updates the plug-ins to the iOS version that `finishIos` has set.
  cap('update ios')
  await paintPictures(release)

  console.log(`\n${release.appName} ${release.version} stands in the folders android and ios.`)
  if (release.isLocal) {
    console.warn(
      'It is built for the local platform, whose hosts no phone reaches: do not ship it.',
    )
  }
}

await makeProjects().catch((error: Error) => {
  console.error(error.message)
  process.exitCode = 1
})
