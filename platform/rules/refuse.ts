import { HTTPException } from 'hono/http-exception'
import type { ContentfulStatusCode } from 'hono/utils/http-status'

/** Ends the request with an error; `error` is the code that the client reacts to. */
export function refuse(status: ContentfulStatusCode, error: string, message?: string): never {
  throw new HTTPException(status, { res: Response.json({ error, message }, { status }) })
}

/** How the profile services refuse a record: with a code for each thing that is wrong with it. */
export function refuseFields(...errors: string[]): never {
  const res = Response.json({ response: 'BAD_REQUEST', errors }, { status: 400 })
  throw new HTTPException(400, { res })
}
