import type { Feature } from './_core/feature'
import { authentication } from './_core/authentication/authentication.feature'
import { main } from './main/main.feature'

/** The features of the app, in the order in which they start. */
export const features: Feature[] = [authentication, main]
