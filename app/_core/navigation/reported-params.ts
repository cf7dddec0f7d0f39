import type { RawParams, StateDeclaration } from '@uirouter/core'
import { pickFields } from '../kernel/fields'

export const prefixParams = ['hubsSlug', 'countriesSlug', 'languagesSlug']

/** Returns the parameters that may be reported. Those of the sign-in screens can identify the user. */
export const reportedParams = ({ name = '' }: StateDeclaration, params: RawParams): RawParams =>
  name.startsWith('app.authentication')
    ? pickFields(params, (key) => prefixParams.includes(key))
    : params
