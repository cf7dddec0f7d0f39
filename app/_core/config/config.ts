import { APP } from './app'
import { ENVIRONMENT } from './environment'

const { buildNumber: _, ...app } = APP

/** Merges `APP` and `ENVIRONMENT`, which wins if both have a key. Later changes to `APP` don't show here. */
export const CONFIG = { ...app, ...ENVIRONMENT }
