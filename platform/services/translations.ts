import { refuse } from '../rules/refuse.ts'
import { type Context, service } from '../rules/service.ts'

/**
 * The public files with the translations of the app's texts. Requests must not contain the session's token.
 */
export const translations = service(async (c, next) => {
  if (c.req.header('Authorization')) refuse(400, 'AUTHORIZATION_NOT_ALLOWED')
  await next()
})

const sendTable = (c: Context, name: string) =>
  c.json(c.env.records.translations[name] ?? refuse(404, 'TABLE_NOT_FOUND'))

translations
  .get('/cavora-mobile/language', (c) => c.json({ languages: c.env.records.languages }))
  .get('/cavora-mobile/PRODUCTION/:tag', (c) => sendTable(c, c.req.param('tag')))
  .get('/cavora-mobile/PRODUCTION/:tag/:hubKey', (c) =>
    sendTable(c, `${c.req.param('tag')}/${c.req.param('hubKey')}`),
  )
