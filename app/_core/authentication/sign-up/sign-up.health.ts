import type { StateRejection } from '../../navigation/state-rejection'
import { AuthorizationService } from '../authorization-service'

let country: string | undefined

/** An entry guard: without the authorization service nobody can sign up. It also tells the country. */
export async function health() {
  country = await AuthorizationService().getHealth().catch(staysAway)
}

/** Whatever the status: a 401 asks nobody to sign in here, and a 404 does not mean the screen. */
function staysAway(): never {
  throw {} satisfies StateRejection
}

/** The ISO code of the country from which the sign-up screen was opened. */
export const countryOfVisitor = () => country
