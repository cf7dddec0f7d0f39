import { writeFileSync } from 'node:fs'
import { oldestPhones } from '../../settings/oldest-phones.ts'
import { edit } from './edit.ts'
import { type Release, urlScheme } from './release.ts'

const main = 'android/app/src/main'

/**
 * The links that open in the app: those with the app's own scheme, and the redirect from the identity
 * provider after a sign-in. All other links to the web client open in the browser.
 */
const links = ({ clientHost, hubsSlug }: Release) => `    <intent-filter android:autoVerify="true">
                <action android:name="android.intent.action.VIEW" />
                <category android:name="android.intent.category.DEFAULT" />
                <category android:name="android.intent.category.BROWSABLE" />
                <data android:scheme="https" />
                <data android:host="${clientHost}" />
                <data android:pathPattern="/${hubsSlug}/.*/.*/authentication/itsme" />
            </intent-filter>

            <intent-filter>
                <action android:name="android.intent.action.VIEW" />
                <category android:name="android.intent.category.DEFAULT" />
                <category android:name="android.intent.category.BROWSABLE" />
                <data android:scheme="${urlScheme}" />
            </intent-filter>
        `

/**
 * The part of the Android manifest with the permissions that the app requests. Older versions of Android need
 * those for the storage to download files. `queries` lets the app find the phone's camera app, with which
 * users take pictures and videos.
 */
const permissions = `    <uses-permission android:name="android.permission.MODIFY_AUDIO_SETTINGS" />
    <uses-permission android:name="android.permission.READ_EXTERNAL_STORAGE" android:maxSdkVersion="29" />
    <uses-permission android:name="android.permission.RECORD_AUDIO" />
    <uses-permission android:name="android.permission.WRITE_EXTERNAL_STORAGE" android:maxSdkVersion="29" />

    <queries>
        <intent>
            <action android:name="android.media.action.IMAGE_CAPTURE" />
        </intent>
        <intent>
            <action android:name="android.media.action.VIDEO_CAPTURE" />
        </intent>
    </queries>
`

const allExcluded = ['root', 'file', 'database', 'sharedpref', 'external']
  .map((domain) => `        <exclude domain="${domain}" path="." />`)
  .join('\n')

/**
 * Excludes all of the app's data from backups and from a transfer to a new phone. Since Android 12,
 * `allowBackup="false"` no longer prevents this transfer.
 */
const extractionRules = `<?xml version="1.0" encoding="utf-8"?>
<data-extraction-rules>
    <cloud-backup>
${allExcluded}
    </cloud-backup>
    <device-transfer>
${allExcluded}
    </device-transfer>
</data-extraction-rules>
`

export function finishAndroid(release: Release) {
  edit(`${main}/AndroidManifest.xml`)
    .beforeLast('</activity>', links(release))
    .beforeLast('</manifest>', permissions)
    // Turn off backups, because the stored session must not leave the phone on which the user signed in.
    .replace(
      'android:allowBackup="true"',
      'android:allowBackup="false"\n        android:dataExtractionRules="@xml/data_extraction_rules"',
    )
  writeFileSync(`${main}/res/xml/data_extraction_rules.xml`, extractionRules)

  edit('android/app/build.gradle')
    .replace(/versionCode \d+/g, `versionCode ${release.buildNumber}`)
    .replace(/versionName ".*"/g, `versionName "${release.version}"`)
  edit('android/variables.gradle').replace(
    /minSdkVersion = \d+/g,
    `minSdkVersion = ${oldestPhones.androidApi}`,
  )

  edit(`${main}/res/values/ic_launcher_background.xml`).replace('#FFFFFF', release.background)
  edit(`${main}/res/values/styles.xml`)
    // Always use the light theme, because the app has no dark mode.
    .replace('AppCompat.DayNight', 'AppCompat.Light')
    // Set an icon and a colour for the splash screen, because newer versions of Android draw it themselves.
    .replace(
      '<item name="android:background">@drawable/splash</item>',
      `$&
        <item name="windowSplashScreenBackground">@color/ic_launcher_background</item>
        <item name="windowSplashScreenAnimatedIcon">@mipmap/ic_launcher_foreground</item>`,
    )
}
