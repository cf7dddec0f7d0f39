import { readOutsideAddress } from '@/_core/http/address'
import { scope } from '@/_core/kernel/scope'
import { ErrorReports } from '@/_core/reports/error-reports'

/** Sends a player's error to the error reports, without the session's token in the URL. */
export function reportFailure(errorCode: number | undefined, source: string) {
  const url = readOutsideAddress(source)
  url?.searchParams.delete('access_token')
  ErrorReports().notify({
    name: 'Video Player Failure',
    message: 'Error Event',
    severity: 'warning',
    metadata: {
      groupingHash: 'videoPlayerError',
      request: {
        error: errorCode,
        eventName: 'error',
        hub: scope.hub?.slug,
        location: location.hash.slice(1),
        url: url?.href,
      },
    },
  })
}
