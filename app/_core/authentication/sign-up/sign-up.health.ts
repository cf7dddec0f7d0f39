import { AuthorizationService } from '../authorization-service'

let country: string | undefined

/** An entry guard: without the authorization service nobody can sign up. It also tells the country. */
export async function health() {
  country = await AuthorizationService().health()
}

/** The ISO code of the country from which the sign-up screen was opened. */
export const countryOfVisitor = () => country
