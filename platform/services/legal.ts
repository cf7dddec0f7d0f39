/*
 * Serves two fixed documents as complete HTML pages, both built from the same template.
 */
import { service } from '../rules/service.ts'

/** The documents that people accept when they create an account. */
export const legal = service()

/**
 * Inserts both arguments into the markup unchanged, so they must already be valid HTML. The title
 * appears twice, in the head and as the heading.
 */
const page = (title: string, text: string) => `<!doctype html>
<html lang="en">
  <meta charset="utf-8" />
  <meta name="viewport" content="width=device-width" />
  <title>${title}</title>
  <body style="max-width: 40rem; margin: 2rem auto; padding: 0 1rem; font: 1rem/1.6 system-ui">
    <h1>${title}</h1>
    <p>${text}</p>
  </body>
</html>
`

legal.get('/privacy-policy', (c) =>
  c.html(page('Privacy Policy', 'This platform forgets everything when it stops.')),
)
legal.get('/terms-of-service', (c) =>
  c.html(page('Terms of Service', 'Everybody in the demo hub is made up. Be kind to them.')),
)
