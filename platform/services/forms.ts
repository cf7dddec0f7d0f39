/*
 * Takes a form posted for the recipient in the URL and stores its fields in `formMails`, the list
 * that also shows which captcha tokens are spent.
 */
import { formBody } from '../rules/body.ts'
import { refuse } from '../rules/refuse.ts'
import { service } from '../rules/service.ts'

/** The external service that emails a submitted form to its recipient. */
export const forms = service()

forms.post('/s/:to', async (c) => {
  if (c.req.header('Authorization')) refuse(400, 'AUTHORIZATION_NOT_ALLOWED')
  const fields = await formBody(c)
  const { formMails } = c.env.records

  const token = fields['g-recaptcha-response']
  if (!token?.startsWith('local-captcha.')) refuse(400, 'CAPTCHA_MISSING')
  // A stored mail keeps its captcha token, so each token is good for one submission.
  const isUsed = formMails.some((mail) => mail.fields['g-recaptcha-response'] === token)
  if (isUsed) refuse(400, 'CAPTCHA_USED')

  formMails.push({ to: c.req.param('to'), fields })
  return c.json({ ok: true })
})
