import type { Feature } from '../feature'
import { runSession } from './session.run'

export const authentication: Feature = { run: runSession }
