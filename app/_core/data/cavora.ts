import { ENVIRONMENT } from '../config/environment'
import { tenantHeaders } from '../http/tenant-headers'
import { ModelFactoryWrapper } from './rest-model/model-factory-wrapper'

/** Declares a model of the hub service. */
export const cavora = ModelFactoryWrapper({
  apiRoot: ENVIRONMENT.api.cavoraV2,
  headers: tenantHeaders,
})
