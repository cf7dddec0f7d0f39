import type { StateRejection } from '../../navigation/state-rejection'
import { AuthorizationService } from '../authorization-service'

let country: string | undefined

/** Blocks the sign-up screen while the authorization service is down, and stores the visitor's country. */
export async function health() {
  country = await AuthorizationService().getHealth().catch(rejectWithoutStatus)
}

/**
 * Rejects without the status of the failure. The router would take a 401 as a request to sign in, and a
 * 404 as a missing screen.
 */
function rejectWithoutStatus(): never {
  throw {} satisfies StateRejection
}

/** The ISO code of the country from which the sign-up screen was opened. */
export const countryOfVisitor = () => country
