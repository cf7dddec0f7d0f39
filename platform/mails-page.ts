/*
 * Builds an HTML page from the platform's records: password mails and invitations as a list of
 * links, then the mails from forms in full.
 */
import { escaped } from './records/html.ts'
import type { FormMail, Invitation } from './records/mails.ts'
import type { Records } from './records/records.ts'

function line({ to, subject, address }: Invitation) {
  // Keeps only the path of the address and puts it behind "/#", where the app's router reads it. A
  // mail without an address gets no `href`.
  const link = address ? ` href="/#${escaped(new URL(address).pathname)}"` : ''
  return `<li><a${link}>${escaped(`${subject} for ${to}`)}</a>`
}

function formMail({ to, fields }: FormMail) {
  const lines = Object.entries(fields).map(([name, value]) => `${name}: ${value}`)
  return `<h2>For ${escaped(to)}</h2><pre>${escaped(lines.join('\n'))}</pre>`
}

/** Lists the emails that the platform has sent. Their links open in the app. */
export function mailsPage({ mails, invitations, formMails }: Records) {
  // Password mails have no subject of their own, so they get one here to fit `line`.
  const sent = [...mails.map((mail) => ({ ...mail, subject: 'A new password' })), ...invitations]
  return `<!doctype html>
<html lang="en">
  <meta charset="utf-8" />
  <title>Mails</title>
  <h1>Mails</h1>
  ${sent.length === 0 ? '<p>Nobody has lost a password or invited anybody yet.</p>' : ''}
  <ul>${sent.map(line).join('')}</ul>
  ${formMails.map(formMail).join('')}
</html>
`
}
