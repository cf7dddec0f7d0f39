/*
 * Runs the script for the native projects in a throwaway folder and checks the files that it
 * leaves there. `makeShell` prepares the folder, runs the script to its end and returns the exit
 * status, the error output and a function that finds files in the folder. The main test gets that
 * result from the `shell` fixture and compares texts and pixels with what the app needs. The tests
 * of the errors call `makeShell` themselves, with a missing build or a changed setting.
 */
import { spawnSync } from 'node:child_process'
import { cpSync, existsSync, mkdirSync, readFileSync, symlinkSync } from 'node:fs'
import { join, resolve } from 'node:path'
import type { Page } from '@playwright/test'
import { test as base, expect } from './test.ts'

/**
 * The path of the script is made absolute here, because the process runs in another folder, where
 * a relative path would not lead to it.
 */
const command = ['--import', 'tsx', resolve('scripts/shell.ts')]

/** Runs `scripts/shell.ts` in a separate folder, so that it does not change the developer's own projects. */
function makeShell({ isBuilt = true, settings = {} } = {}) {
  // The folder belongs to the running test, so parallel tests do not share one. It also means that
  // `makeShell` can only be called while a test runs.
  const folder = base.info().outputPath()
  mkdirSync(folder, { recursive: true })
  cpSync('package.json', join(folder, 'package.json'))
  // Node looks for `tsx` from the folder that the process runs in, so the installed packages have
  // to be reachable there. A link avoids copying them.
  symlinkSync(resolve('node_modules'), join(folder, 'node_modules'))
  if (isBuilt) cpSync('dist/demo', join(folder, 'dist/demo'), { recursive: true })

  const { status, stderr } = spawnSync(process.execPath, command, {
    cwd: folder,
    // Makes npm give up at once if there is no network.
    env: { ...process.env, npm_config_fetch_retries: '0', ...settings },
    encoding: 'utf8',
  })
  return { status, stderr, path: (file: string) => join(folder, file) }
}

/** Creates the native projects before the test. That can take as long as a build, so it has no timeout. */
const test = base.extend<{ shell: ReturnType<typeof makeShell> }>({
  shell: [({}, use) => use(makeShell()), { timeout: 0 }],
})

/** Returns the RGBA values of the pixel at this fraction of the width and half of the height of a picture. */
const colourIn = (page: Page, file: string, share: number) =>
  page.evaluate(
    async ({ bytes, share }) => {
      const picture = await createImageBitmap(await (await fetch(bytes)).blob())
      const paper = new OffscreenCanvas(1, 1).getContext('2d')!
      // Shifts the picture so that the wanted pixel falls on the only pixel of the canvas. With a
      // width of 1024 and a share of 0.45, it moves 460 pixels to the left, rounded down to stay
      // on a whole pixel.
      paper.drawImage(picture, -Math.floor(picture.width * share), -picture.height / 2)
      return [...paper.getImageData(0, 0, 1, 1).data]
    },
    { bytes: `data:image/png;base64,${readFileSync(file, 'base64')}`, share },
  )

const main = 'android/app/src/main'
const { version } = JSON.parse(readFileSync('package.json', 'utf8'))

/**
 * Each key is a path inside the folder, and each value lists what that file must contain. A string
 * has to occur literally, and a pattern has to match. The first entry is the reverse: its
 * lookahead starts at the beginning of the file and fails if the text occurs anywhere after it.
 */
const wanted = {
  // The Android project must not request the permission for exact alarms: the app store requires a reason for
  // it, and the app has none.
  'node_modules/@capacitor/local-notifications/android/src/main/AndroidManifest.xml': [
    /^(?![\s\S]*EXACT_ALARM)/,
  ],
  [`${main}/AndroidManifest.xml`]: [
    /autoVerify="true">(?:(?!<\/intent-filter>).)*"https".*?"app.localhost".*?itsme.*<\/activity>/s,
    'android:allowBackup="false"',
    '@xml/data_extraction_rules',
  ],
  [`${main}/res/xml/data_extraction_rules.xml`]: [/<device-transfer>\s*<exclude domain="root"/],
  [`${main}/res/values/styles.xml`]: ['"AppTheme.NoActionBar" parent="Theme.AppCompat.Light.'],
  [`${main}/assets/capacitor.config.json`]: [
    /"minWebViewVersion": 114/,
    '"cannot-start.html"',
    /"StatusBar": \{\s*"style": "LIGHT",\s*"backgroundColor": "#FFFFFF"/,
    /"SystemBars": \{\s*"style": "LIGHT"/,
  ],
  [`${main}/assets/public/cannot-start.html`]: ['WebView'],
  [`${main}/assets/public/licenses.md`]: ['## @vue/runtime-core', 'Permission is hereby granted'],
  [`${main}/assets/public/licenses-more.txt`]: ['SIL OPEN FONT LICENSE', 'Timmy Willison'],
  'android/app/build.gradle': [`versionName "${version}"`, /versionCode \d{10}\n/],
  'android/variables.gradle': ['minSdkVersion = 24', 'targetSdkVersion = 36'],
  'ios/App/Podfile': ["platform :ios, '16.4'", "ENV['ONESIGNAL_DISABLE_LOCATION'] = 'true'"],
  'ios/App/App/App.entitlements': ['aps-environment', 'applinks:app.localhost<'],
  'ios/App/App/AppDelegate.swift': ['.delegate = self', 'UNUserNotificationCenterDelegate'],
  'ios/App/App/SceneDelegate.swift': [
    '= OwnPageViewController()',
    'guard message.frameInfo.isMainFrame',
  ],
  'ios/App/App/capacitor.config.json': [/"handleApplicationNotifications": false/],
  'ios/App/App/Info.plist': [
    /<key>UIApplicationSceneManifest<.*SceneDelegate</s,
    /<key>CFBundleLocalizations<\/key>\s*<array>\s*<string>en<.*<string>nl<.*<string>fr</s,
    /<key>UIUserInterfaceStyle<\/key>\s*<string>Light</,
    'NSCameraUsageDescription',
    'NSMicrophoneUsageDescription',
    'NSPhotoLibraryAddUsageDescription',
    'NSPhotoLibraryUsageDescription',
  ],
  'ios/App/App/PrivacyInfo.xcprivacy': ['FileTimestamp'],
  'ios/App/App.xcodeproj/project.pbxproj': [
    `MARKETING_VERSION = ${version};`,
    'DEPLOYMENT_TARGET = 16.4;',
    'CODE_SIGN_ENTITLEMENTS = App/App.entitlements;',
    /isa = PBXResourcesBuildPhase;[^}]*PrivacyInfo.xcprivacy in Resources/,
  ],
}

test('the native projects have the settings of the app, and the logo and colour of its tenant', async ({
  shell,
  page,
}) => {
  const { status, stderr, path } = shell
  // This has to come before the check of the status, because a failed download also makes the
  // script fail. The `m` flag finds the message of npm at the start of any line.
  test.skip(/^npm error request to/m.test(stderr), 'Without a network, nobody can fetch its tools.')
  expect(status, stderr).toBe(0)
  expect(stderr).toContain('no phone reaches')

  for (const [file, texts] of Object.entries(wanted)) {
    for (const text of texts) expect(readFileSync(path(file), 'utf8'), file).toMatch(text)
  }

  const icon = path('ios/App/App/Assets.xcassets/AppIcon.appiconset/AppIcon-512@2x.png')
  const splash = path(`${main}/res/drawable-port-xhdpi/splash.png`)
  for (const file of [icon, splash, path(`${main}/res/mipmap-xxxhdpi/ic_launcher.png`)]) {
    // At 2% of the width the pixel lies in the margin, and at 45% it lies in the logo. The last
    // value, 255, means that the pixel is fully opaque.
    expect(await colourIn(page, file, 0.02), "the tenant's colour").toEqual([29, 72, 108, 255])
    expect(await colourIn(page, file, 0.45), 'its logo').toEqual([241, 243, 245, 255])
  }
  // In a PNG, 8 bytes of signature, 4 of length, 4 of type, 8 of size and 1 of bit depth come
  // first, so the byte at 25 is the colour type. The value 2 stands for RGB without an alpha
  // channel.
  expect(readFileSync(icon)[25], 'the kind of PNG without transparency').toBe(2)
})

for (const [when, given, told] of [
  ['if there is no build of the app', { isBuilt: false }, 'There is no build of "demo"'],
  [
    'if the build was made with other settings',
    { settings: { CAVORA_CLIENT_HOST: 'https://hub.example.org' } },
    'has other settings',
  ],
] as const) {
  test(`the script for the native projects stops with an error ${when}`, () => {
    const { status, stderr, path } = makeShell(given)
    expect(stderr).toContain(told)
    expect(status).toBe(1)
    // The script must stop before it creates anything, so that no half-made project is left
    // behind.
    expect(existsSync(path('android'))).toBe(false)
  })
}
