/**
 * Makes the native projects of the phone shell around the built app: `npm run shell`. They are
 * generated, so nothing in the folders android and ios is kept.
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
  // Else the shell takes all notifications, and drops those of the push plug-in.
  ios: { handleApplicationNotifications: false },
  plugins: {
    SplashScreen: {
      // The app takes it away itself; the phone does so in case the app never starts.
      launchShowDuration: 10_000,
      backgroundColor: background,
      androidScaleType: 'CENTER_CROP',
    },
    // Clock and battery are dark on the app's white, also where the phone itself is dark.
    StatusBar: { style: 'LIGHT', backgroundColor: '#FFFFFF' },
    // The page keeps clear of the bars itself, from its first frame on.
    SystemBars: { style: 'LIGHT', initialViewportFitValueHint: 'cover' },
  },
})

/** The shell's command wants a newer Node.js than the app: only who needs them fetches both. */
const tools = '--package=node@22 --package=@capacitor/cli@8.6.2'

function cap(args: string) {
  // The app never asks where the phone is, and the store refuses code that could without a reason.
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
  // As a Swift package, the push plug-in brings another Cordova than the shell's.
  cap('add ios --packagemanager CocoaPods')
  finishIos(release)
  // The plug-ins follow the system that the project now asks for.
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
