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
  // Turn off the native shell's own code for notifications. Otherwise it would handle all of them, and drop
  // those of the push plug-in.
  ios: { handleApplicationNotifications: false },
  plugins: {
    SplashScreen: {
      // The splash screen disappears after this time in ms if the app does not start. Otherwise the app hides
      // it earlier.
      launchShowDuration: 10_000,
      backgroundColor: background,
      androidScaleType: 'CENTER_CROP',
    },
    // Show the clock and battery in dark on the app's white background, even if the phone is in dark mode.
    StatusBar: { style: 'LIGHT', backgroundColor: '#FFFFFF' },
    // Let the page fill the whole screen from its first frame on. It leaves space for the system bars itself.
    SystemBars: { style: 'LIGHT', initialViewportFitValueHint: 'cover' },
  },
})

/**
 * The npm packages that generate the native projects: the command of Capacitor, and the version of Node.js
 * that it needs. The app itself is built with an older version.
 */
const tools = '--package=node@22 --package=@capacitor/cli@8.6.2'

function cap(args: string) {
  // Build the push plug-in without its code for the phone's location, which the app does not use. The app
  // store would reject this code without a reason for it.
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
  // Use CocoaPods, because the push plug-in as a Swift package would add a second, different copy of Cordova
  // to the shell.
  cap('add ios --packagemanager CocoaPods')
  finishIos(release)
  // Install the iOS plug-ins again, because `finishIos` has changed the minimum version of iOS for which they
  // are built.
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
