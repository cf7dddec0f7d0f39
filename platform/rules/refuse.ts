import { HTTPException } from 'hono/http-exception'
import type { ContentfulStatusCode } from 'hono/utils/http-status'

/** Ends the request with an error response. The app decides by its code `error` how to react. */
export function refuse(status: ContentfulStatusCode, error: string, message?: string): never {
  throw new HTTPException(status, { res: Response.json({ error, message }, { status }) })
}

/** Ends the request with a 400 that contains a code for each invalid field, as the profile services do. */
export function refuseFields(...errors: string[]): never {
  const res = Response.json({ response: 'BAD_REQUEST', errors }, { status: 400 })
  throw new HTTPException(400, { res })
}
