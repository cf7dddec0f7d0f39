import { HTTPException } from 'hono/http-exception'
import type { ContentfulStatusCode } from 'hono/utils/http-status'

/** Ends the request with an error. The client reacts to the code in `error`. */
export function refuse(status: ContentfulStatusCode, error: string, message?: string): never {
  throw new HTTPException(status, { res: Response.json({ error, message }, { status }) })
}

/** Refuses a record as the profile services do, with a code for each error in it. */
export function refuseFields(...errors: string[]): never {
  const res = Response.json({ response: 'BAD_REQUEST', errors }, { status: 400 })
  throw new HTTPException(400, { res })
}
