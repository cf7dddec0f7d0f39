import { writeFileSync } from 'node:fs'
import { oldestPhones } from '../../settings/oldest-phones.ts'
import { edit } from './edit.ts'
import { type Release, urlScheme } from './release.ts'

const main = 'android/app/src/main'

/**
 * Links to the web client open in the browser, except the redirect from the identity provider. That one opens
 * in the app, and so do links with the app's own scheme.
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
 * The phone's camera app takes pictures and videos, and an app must declare that it looks for one. The
 * download plug-in needs a storage permission on older versions of Android.
 */
const needs = `    <uses-permission android:name="android.permission.MODIFY_AUDIO_SETTINGS" />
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

const nothing = ['root', 'file', 'database', 'sharedpref', 'external']
  .map((domain) => `        <exclude domain="${domain}" path="." />`)
  .join('\n')

/**
 * Since Android 12, `allowBackup="false"` no longer prevents a transfer of the app's data to a new phone.
 * These rules exclude all of it.
 */
const extractionRules = `<?xml version="1.0" encoding="utf-8"?>
<data-extraction-rules>
    <cloud-backup>
${nothing}
    </cloud-backup>
    <device-transfer>
${nothing}
    </device-transfer>
</data-extraction-rules>
`

export function finishAndroid(release: Release) {
  edit(`${main}/AndroidManifest.xml`)
    .beforeLast('</activity>', links(release))
    .beforeLast('</manifest>', needs)
    // The stored session must not leave the phone on which the user signed in.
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
    // The app has no dark mode.
    .replace('AppCompat.DayNight', 'AppCompat.Light')
    // Newer versions of Android draw the splash screen themselves, from an icon and a colour.
    .replace(
      '<item name="android:background">@drawable/splash</item>',
      `$&
        <item name="windowSplashScreenBackground">@color/ic_launcher_background</item>
        <item name="windowSplashScreenAnimatedIcon">@mipmap/ic_launcher_foreground</item>`,
    )
}
