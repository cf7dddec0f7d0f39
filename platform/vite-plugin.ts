/*
 * Puts the local platform in front of Vite's development server, on the port of the configured
 * client address. HTTP requests and socket upgrades of that one server both go to the same
 * platform, whose records also fill the page of mails.
 */
import { styleText } from 'node:util'
import type { Plugin } from 'vite'
import { localDeployment } from '../settings/deployment.ts'
import { mailsPage } from './mails-page.ts'
import { phonePage } from './phone-page.ts'
import { createPlatform } from './platform.ts'
import { demoSignIn } from './records/people.ts'

/**
 * The configured address must name its port. For a default port such as 80 with http, `URL` gives
 * an empty string, which would become 0 here.
 */
const port = Number(new URL(localDeployment.CAVORA_CLIENT_HOST).port)
const address = `http://localhost:${port}`

/** Runs the local platform inside the development server, so that developers need no back end. */
export const localPlatform = (): Plugin => ({
  name: 'local-platform',
  // Vitest starts a Vite server too, so the command alone would not keep the platform out of unit
  // tests.
  apply: (_config, { command }) => command === 'serve' && !process.env.VITEST,

  // Turn off Vite's own CORS headers, because the platform sends its own.
  config: () => ({ server: { host: '127.0.0.1', port, strictPort: true, cors: false } }),

  configureServer(server) {
    const platform = createPlatform()
    // Middleware runs in the order of registration, so the pages below get only the requests that
    // the platform passes on.
    server.middlewares.use(platform.handle)
    const servePage = (path: string, page: () => string) =>
      server.middlewares.use(path, (_request, response) =>
        response.setHeader('Content-Type', 'text/html; charset=utf-8').end(page()),
      )
    servePage('/phone', () => phonePage)
    // The page is built anew for each request, so reloading it shows the current records.
    servePage('/mails', () => mailsPage(platform.records))
    server.httpServer?.on('upgrade', platform.upgrade)

    server.printUrls = () => {
      const line = (label: string, text: string) =>
        server.config.logger.info(`  ${styleText('green', '➜')}  ${label.padEnd(9)}${text}`)
      line('Phone:', styleText('cyan', `${address}/phone`))
      line('Window:', styleText('cyan', `${address}/`))
      line('Mails:', styleText('cyan', `${address}/mails`))
      line('Sign in:', `${demoSignIn.username}, password ${demoSignIn.password}`)
    }
  },
})
