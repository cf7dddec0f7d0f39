import { ENVIRONMENT } from '@/_core/config/environment'
import { joinAddress } from '@/_core/http/address'
import { http } from '@/_core/http/client'
import { scope } from '@/_core/kernel/scope'

/** Sends a contact form to the external service that emails it to the recipient. */
export async function sendContact(to: string, entries: Record<string, string>) {
  const contact = {
    _subject: `CONTACT - ${scope.hub?.content?.name ?? ''}`,
    _format: 'plain',
    course: courseLine(),
    ...entries,
  }
  const body = new URLSearchParams(Object.entries(contact).filter(([, value]) => value))
  await http.post(joinAddress(ENVIRONMENT.api.forms, `s/${encodeURIComponent(to)}`), body, {
    hasAuthentication: false,
    headers: { Accept: 'application/json', 'Content-Type': 'application/x-www-form-urlencoded' },
  })
}

function courseLine() {
  if (!scope.course?.content) return ''
  const { name, title, subtitle } = scope.course.content
  return [name, title, subtitle].join(' - ')
}
