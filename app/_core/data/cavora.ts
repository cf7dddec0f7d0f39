import { ENVIRONMENT } from '../config/environment'
import { tenantHeaders } from '../http/tenant-headers'
import { restService } from './rest-model/model'

/** Declares a model of the hub service. */
export const cavora = restService({ address: ENVIRONMENT.api.cavoraV2, headers: tenantHeaders })
