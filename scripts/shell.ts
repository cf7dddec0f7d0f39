/**
 * Makes the native projects of the phone shell around the built app: `npm run shell`. They are
 * generated, so nothing in the folders android and ios is kept.
 */
import { execFileSync } from 'node:child_process'
import { readFileSync, rmSync, writeFileSync } from 'node:fs'
import { readDeployment } from '../settings/deployment.ts'

/** The scheme of addresses that open the app, such as the return from the identity provider. */
const urlScheme = 'zolvadi'

const { CAVORA_TENANT: tenant } = readDeployment(process.env, false)
const { shell } = await import(`../settings/tenants/${tenant}.ts`)

const run = (command: string, ...args: string[]) =>
  execFileSync('npx', [command, ...args], { stdio: 'inherit' })

/** Puts a text before the last occurrence of another. */
function insert(file: string, before: string, text: string) {
  const content = readFileSync(file, 'utf8')
  const index = content.lastIndexOf(before)
  if (index < 0) throw new Error(`${file} holds no ${before}`)
  writeFileSync(file, content.slice(0, index) + text + content.slice(index))
}

rmSync('android', { recursive: true, force: true })
rmSync('ios', { recursive: true, force: true })
// The app takes the splash screen away itself; the phone does so in case the app never starts.
const plugins = { SplashScreen: { launchShowDuration: 10_000 } }
// New versions of Android lay their bars over every app that does not keep clear of them.
const android = { adjustMarginsForEdgeToEdge: 'auto' }
writeFileSync(
  'capacitor.config.json',
  JSON.stringify({ ...shell, webDir: `dist/${tenant}`, plugins, android }),
)

run('cap', 'add', 'android')
run('cap', 'add', 'ios')

insert(
  'android/app/src/main/AndroidManifest.xml',
  '</activity>',
  `    <intent-filter>
                <action android:name="android.intent.action.VIEW" />
                <category android:name="android.intent.category.DEFAULT" />
                <category android:name="android.intent.category.BROWSABLE" />
                <data android:scheme="${urlScheme}" />
            </intent-filter>
        `,
)
// Pictures and videos are taken by the phone's own camera app, which must be looked for by name. The
// plug-in for downloads wants a permission for the storage where Android still has one.
insert(
  'android/app/src/main/AndroidManifest.xml',
  '</manifest>',
  `    <uses-permission android:name="android.permission.MODIFY_AUDIO_SETTINGS" />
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
`,
)
insert(
  'ios/App/App/Info.plist',
  '</dict>',
  `	<key>CFBundleURLTypes</key>
	<array>
		<dict>
			<key>CFBundleURLSchemes</key>
			<array>
				<string>${urlScheme}</string>
			</array>
		</dict>
	</array>
	<key>NSCameraUsageDescription</key>
	<string>You can take pictures and videos to share them.</string>
	<key>NSMicrophoneUsageDescription</key>
	<string>You can record voice messages and videos with sound.</string>
	<key>NSPhotoLibraryUsageDescription</key>
	<string>You can choose pictures and videos to share them.</string>
	<key>UIBackgroundModes</key>
	<array>
		<string>remote-notification</string>
	</array>
`,
)
// Without this right iOS hands out no address for push messages.
writeFileSync(
  'ios/App/App/App.entitlements',
  `<?xml version="1.0" encoding="UTF-8"?>
<!DOCTYPE plist PUBLIC "-//Apple//DTD PLIST 1.0//EN" "http://www.apple.com/DTDs/PropertyList-1.0.dtd">
<plist version="1.0">
<dict>
	<key>aps-environment</key>
	<string>development</string>
</dict>
</plist>
`,
)
const project = 'ios/App/App.xcodeproj/project.pbxproj'
writeFileSync(
  project,
  readFileSync(project, 'utf8').replaceAll(
    'CODE_SIGN_STYLE = Automatic;',
    '$&\n\t\t\t\tCODE_SIGN_ENTITLEMENTS = App/App.entitlements;',
  ),
)
