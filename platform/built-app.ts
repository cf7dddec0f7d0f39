/*
 * Answers HTTP requests with the files of a folder. The file names are listed once, when the
 * handler is created, and a request for any other name gets a 404. A file is read, and compressed
 * if the client accepts gzip, at its first request; later requests reuse the bytes in memory.
 */
import { readdirSync, readFileSync } from 'node:fs'
import type { RequestListener } from 'node:http'
import { join, relative } from 'node:path'
import { gzipSync } from 'node:zlib'
import { COMPRESSIBLE_CONTENT_TYPE_REGEX } from 'hono/utils/compress'
import { getMimeType } from 'hono/utils/mime'

/**
 * Matches files directly in `assets/`, not in its subfolders. Browsers may keep these for a year
 * (31,536,000 seconds) without asking again, so their names must change with their contents.
 */
const isNamedByContent = (name: string) => /^assets\/[^/]+$/.test(name)

/** Serves the files of a built app as a web host does: compresses them once, then sends them from memory. */
export function serveBuiltApp(folder: string): RequestListener {
  const entries = readdirSync(folder, { recursive: true, withFileTypes: true })
  const names = entries
    .filter((entry) => entry.isFile())
    .map((entry) => relative(folder, join(entry.parentPath, entry.name)))
  const read = memoize((name) => readFileSync(join(folder, name)))
  const compress = memoize((name) => gzipSync(read(name)))

  return (request, response) => {
    // "/" leaves an empty string, which `||` turns into `index.html`, and "/a.js?v=1" becomes
    // "a.js".
    const name = request.url?.split('?')[0]?.slice(1) || 'index.html'
    if (!names.includes(name)) return void response.writeHead(404).end()

    const type = getMimeType(name) ?? 'application/octet-stream'
    const isCompressed =
      COMPRESSIBLE_CONTENT_TYPE_REGEX.test(type) &&
      request.headers['accept-encoding']?.includes('gzip')
    const body = isCompressed ? compress(name) : read(name)
    response.writeHead(200, {
      'Content-Type': type,
      'Content-Length': body.length,
      ...(isCompressed && { 'Content-Encoding': 'gzip' }),
      ...(isNamedByContent(name) && { 'Cache-Control': 'max-age=31536000, immutable' }),
    })
    response.end(body)
  }
}

function memoize(make: (name: string) => Buffer) {
  const made = new Map<string, Buffer>()
  return (name: string) => {
    const known = made.get(name) ?? make(name)
    made.set(name, known)
    return known
  }
}
