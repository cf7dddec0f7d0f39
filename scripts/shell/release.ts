import { existsSync, readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { APP } from '../../app/_core/config/app.ts'
import { localDeployment, readDeployment } from '../../settings/deployment.ts'

/** The app's own URL scheme: links that begin with "zolvadi:" open the app. */
export const urlScheme = 'zolvadi'

/** Returns what the native projects need to know about the built app. */
export async function readRelease() {
  const deployment = readDeployment(process.env, false)
  const name = deployment.CAVORA_TENANT
  const webDir = `dist/${name}`
  if (!existsSync(`${webDir}/index.html`)) {
    throw new Error(`There is no build of "${name}" in ${webDir}. Run "npm run build" first.`)
  }

  // Check that the build has the current settings: the Content-Security-Policy of its page contains the hosts
  // with which it was built.
  const page = readFileSync(`${webDir}/index.html`, 'utf8')
  const client = new URL(deployment.CAVORA_CLIENT_HOST)
  if (!page.includes(client.origin)) {
    throw new Error(`The build in ${webDir} has other settings. Give this command the same ones.`)
  }

  const { tenant, shell }: typeof import('../../settings/tenants/demo.ts') = await import(
    `../../settings/tenants/${name}.ts`
  )
  return {
    ...shell,
    logo: fileURLToPath(new URL(`../../${shell.logo}`, import.meta.url)),
    webDir,
    hubsSlug: tenant.hubsSlug,
    clientHost: client.hostname,
    version: APP.version,
    buildNumber: APP.buildNumber,
    isLocal: page.includes(localDeployment.CAVORA_API_HOST),
  }
}

export type Release = Awaited<ReturnType<typeof readRelease>>
