import { HTTPException } from 'hono/http-exception'
import type { ContentfulStatusCode } from 'hono/utils/http-status'

/** Ends the request with an error; `error` is the code that the client reacts to. */
export function refuse(status: ContentfulStatusCode, error: string, message?: string): never {
  throw new HTTPException(status, { res: Response.json({ error, message }, { status }) })
}
