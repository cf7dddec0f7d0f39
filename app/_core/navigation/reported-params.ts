import type { RawParams, StateDeclaration } from '@uirouter/core'
import { pickFields } from '../kernel/fields'

export const prefixParams = ['hubsSlug', 'countriesSlug', 'languagesSlug']

/** What the outside may learn of a screen. Those of the sign-in are told who somebody is. */
export const reportedParams = ({ name = '' }: StateDeclaration, params: RawParams): RawParams =>
  name.startsWith('app.authentication')
    ? pickFields(params, (key) => prefixParams.includes(key))
    : params
