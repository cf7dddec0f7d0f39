import { refuse } from '../rules/refuse.ts'
import { service } from '../rules/service.ts'

/** Files that everybody may read: a session's token has no business here. */
export const translations = service(async (c, next) => {
  if (c.req.header('Authorization')) refuse(400, 'AUTHORIZATION_NOT_ALLOWED')
  await next()
})

translations.get('/cavora-mobile/language', (c) => c.json({ languages: c.env.records.languages }))

/** A hub's own table holds all texts, not only those that it words otherwise. */
translations.get('/cavora-mobile/PRODUCTION/:tag/:hubKey?', (c) => {
  const { translations } = c.env.records
  const texts = translations[c.req.param('tag')] ?? refuse(404, 'LANGUAGE_NOT_FOUND')
  return c.json({ ...translations.en, ...texts })
})
