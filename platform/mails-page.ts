import type { Mail } from './records/mails.ts'

/** The messages that the platform has sent; their links open in the app. */
export const mailsPage = (mails: Mail[]) => `<!doctype html>
<html lang="en">
  <meta charset="utf-8" />
  <title>Mails</title>
  <h1>Mails</h1>
  ${mails.length === 0 ? '<p>Nobody has lost a password yet.</p>' : ''}
  <ul>${mails.map(({ to, address }) => `<li><a href="/#${new URL(address).pathname}">A new password for ${to.replaceAll('<', '&lt;')}</a>`).join('')}</ul>
</html>
`
