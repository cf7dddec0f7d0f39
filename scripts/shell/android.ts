import { writeFileSync } from 'node:fs'
import { oldestPhones } from '../../settings/oldest-phones.ts'
import { edit } from './edit.ts'
import { type Release, urlScheme } from './release.ts'

const main = 'android/app/src/main'

/** Of the web client's addresses the app takes only the return from the identity provider. */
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
 * Pictures and videos are taken by the phone's own camera app, which must be looked for by name. The
 * plug-in for downloads wants a permission for the storage where Android still has one.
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

/** Since Android 12, an app without backups still moves to a new phone unless these say otherwise. */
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
    // The stored session stays on the phone on which its user signed in.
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
    // The app is always light.
    .replace('AppCompat.DayNight', 'AppCompat.Light')
    // Newer systems draw the splash screen themselves: the icon on a colour.
    .replace(
      '<item name="android:background">@drawable/splash</item>',
      `$&
        <item name="windowSplashScreenBackground">@color/ic_launcher_background</item>
        <item name="windowSplashScreenAnimatedIcon">@mipmap/ic_launcher_foreground</item>`,
    )
}
