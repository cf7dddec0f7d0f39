import { createHash } from 'node:crypto'
import type { Plugin } from 'vite'
import type { Deployment } from './deployment.ts'

/** Adds the Content-Security-Policy to the page. The browser blocks everything that it does not allow. */
export const contentSecurityPolicy = (deployment: Deployment): Plugin => ({
  name: 'content-security-policy',
  transformIndexHtml: {
    order: 'post',
    handler: (page) => page.replace('%CONTENT_SECURITY_POLICY%', writePolicy(deployment, page)),
  },
})

function writePolicy(deployment: Deployment, page: string) {
  const settings = Object.values(deployment).filter((value) => /^https?:/.test(value))
  const services = [...new Set(settings.map((address) => new URL(address).origin))]
  const ours = [...services, `https://*.${deployment.CAVORA_DOMAIN}`]
  const captcha = [`${deployment.CAVORA_RECAPTCHA_HOST}/recaptcha/`]
  const channels = services.map((origin) => origin.replace(/^http/, 'ws'))

  return Object.entries({
    'default-src': [],
    'script-src': [...captcha, deployment.CAVORA_RECAPTCHA_FILES_URL, ...inlineScripts(page)],
    // Allow inline styles, because widgets and the markup from services contain them.
    'style-src': ["'unsafe-inline'"],
    // Allow images from all hosts, because members and editors can link to images on any web site.
    'img-src': ['*', 'data:', 'blob:'],
    'font-src': ['data:'],
    'media-src': [...ours, 'https:', 'data:', 'blob:'],
    'frame-src': [...ours, ...captcha, 'https:'],
    // Allow requests to all hosts, because the services return the URLs of streams, subtitles and uploads,
    // which can be anywhere.
    'connect-src': [...services, ...channels, 'https:'],
    // Allow web workers from a blob, because the video player processes live streams in one.
    'worker-src': ['blob:'],
  })
    .map(([what, places]) => [what, "'self'", ...places].join(' '))
    .concat("object-src 'none'", "base-uri 'self'")
    .join('; ')
}

const inlineScripts = (page: string) =>
  [...page.matchAll(/<script>(.*?)<\/script>/gs)].map(
    ([, script = '']) => `'sha256-${createHash('sha256').update(script).digest('base64')}'`,
  )
