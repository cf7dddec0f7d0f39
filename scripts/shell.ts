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
writeFileSync(
  'capacitor.config.json',
  JSON.stringify({ ...shell, webDir: `dist/${tenant}`, plugins }),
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
`,
)
