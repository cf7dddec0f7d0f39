/**
 * Makes the native projects of the phone shell around the built app: `npm run shell`. They are
 * generated, so nothing in the folders android and ios is kept.
 */
import { execFileSync } from 'node:child_process'
import { rmSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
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
  android: {
    // New versions of Android lay their bars over every app that does not keep clear of them.
    adjustMarginsForEdgeToEdge: 'auto',
    minWebViewVersion: oldestPhones.webView,
  },
  // Else the shell takes all notifications, and drops those of the push plug-in.
  ios: { handleApplicationNotifications: false },
  plugins: {
    SplashScreen: {
      // The app takes it away itself; the phone does so in case the app never starts.
      launchShowDuration: 10_000,
      backgroundColor: background,
      androidScaleType: 'CENTER_CROP',
    },
  },
})

function cap(...args: string[]) {
  const command = createRequire(import.meta.url).resolve('@capacitor/cli/bin/capacitor')
  // The app never asks where the phone is, and the store refuses code that could without a reason.
  const env = { ...process.env, ONESIGNAL_DISABLE_LOCATION: 'true' }
  execFileSync(process.execPath, [command, ...args], { stdio: 'inherit', env })
}

async function makeProjects() {
  const release = await readRelease()
  for (const folder of ['android', 'ios']) rmSync(folder, { recursive: true, force: true })
  writeFileSync('capacitor.config.json', JSON.stringify(configOf(release), undefined, 2))

  cap('add', 'android')
  finishAndroid(release)
  cap('add', 'ios')
  finishIos(release)
  // The plug-ins follow the system that the project now asks for.
  cap('update', 'ios')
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
