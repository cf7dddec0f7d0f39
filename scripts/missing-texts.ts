/**
 * Prints as JSON the English texts that the translation service lacks in a language. Asks the service of
 * CAVORA_TRANSLATE_HOST or, without one, the local platform.
 *
 *     npm run missing-texts nl
 */
import english from '../app/_core/i18n/english.json' with { type: 'json' }
import englishFirst from '../app/_core/i18n/english-first.json' with { type: 'json' }
import englishMore from '../app/_core/i18n/english-more.json' with { type: 'json' }
import { createPlatform } from '../platform/platform.ts'
import { readDeployment } from '../settings/deployment.ts'

const tag = process.argv[2]
if (!tag) throw new Error('Name a language, such as "nl": npm run missing-texts nl')

const { CAVORA_TRANSLATE_HOST: host } = readDeployment(process.env, false)
const request = new Request(`${host}/cavora-mobile/PRODUCTION/${tag}/`)
const response = await (process.env.CAVORA_TRANSLATE_HOST ? fetch : createPlatform().fetch)(request)
if (!response.ok) throw new Error(`The translation service responds with ${response.status}`)

const translated = (await response.json()) as Record<string, string>
const texts: Record<string, string> = { ...englishMore, ...english, ...englishFirst }
const missing = Object.entries(texts).filter(([key, text]) => text && !translated[key])
console.log(JSON.stringify(Object.fromEntries(missing), null, 2))
