/*
 * Joins the simulated services into one Hono app that serves many hosts. A request first gets a
 * path that starts with its host name, then passes through the shared middleware, and then reaches
 * the router mounted under that host and path. If no route matches, the response is a 404 that
 * names the method and the URL. Services on the same host differ only by the path after the host
 * name.
 */
import { Hono } from 'hono'
import { hosts } from '../hosts.ts'
import { down } from '../response-modes/down.ts'
import { nonsense } from '../response-modes/nonsense.ts'
import { unresponsive } from '../response-modes/unresponsive.ts'
import { sparse } from '../response-modes/sparse.ts'
import { minimal } from '../response-modes/minimal.ts'
import { recordRequests } from '../requests.ts'
import { cors } from '../rules/cors.ts'
import type { Env } from '../rules/service.ts'
import { analytics } from './analytics.ts'
import { authorization } from './authorization.ts'
import { captcha } from './captcha.ts'
import { chain } from './chain.ts'
import { components } from './components.ts'
import { files, filesV2, uploads } from './files.ts'
import { follow } from './follow.ts'
import { forms } from './forms.ts'
import { hubV1 } from './hub-v1.ts'
import { certificateCheck } from './hub-v2.certificates.ts'
import { hubV2 } from './hub-v2.ts'
import { identityProvider } from './identity-provider.ts'
import { legal } from './legal.ts'
import { maps } from './maps.ts'
import { meetings, shortLinks, trackers } from './meetings.ts'
import { notifications } from './notifications.ts'
import { courseBanners, icons } from './pictures.ts'
import { profileV2, profileV3, signUp } from './profile.ts'
import { realtime } from './realtime.ts'
import { reports } from './reports.ts'
import { social } from './social.ts'
import { outsideVideos, streams, subtitles } from './streams.ts'
import { translations } from './translations.ts'

/**
 * Returns the path by which the router finds the simulated service and its route: the host name, followed by
 * the path of the URL without a "/" at its end.
 */
function getPath(request: Request) {
  // Takes `hostname` and not `host`, so a port in the URL has no influence on the route. The URL
  // parser also writes web host names in lower case, so a name in `hosts` must be in lower case
  // and without a port to match.
  const { hostname, pathname } = new URL(request.url)
  // The path "/social/v1/" on the host "a.test" becomes "/a.test/social/v1". A bare "/" becomes
  // "/a.test", which is what a service mounted directly under its host expects.
  return `/${hostname}${pathname.replace(/\/+$/, '')}`
}

/**
 * Order matters here. The middleware stands before the routes because Hono runs matching handlers
 * in the order of registration, and a route that responds ends the chain. For the same reason, the
 * earlier router wins if two with the same prefix, such as those under "/qln/v2", match the same
 * request. The `files` router is mounted twice, so the API host and the image host share its
 * routes.
 */
export const services = new Hono<Env>({ getPath })
  .use(cors, recordRequests, unresponsive, down, nonsense, minimal, sparse)
  .route(`/${hosts.analytics}`, analytics)
  .route(`/${hosts.api}/authorization/v1`, authorization)
  .route(`/${hosts.api}/chain/v2`, chain)
  .route(`/${hosts.api}/files/v1`, files)
  .route(`/${hosts.api}/files/v2`, filesV2)
  .route(`/${hosts.api}/follow/v2`, follow)
  .route(`/${hosts.api}/not/v2`, notifications)
  .route(`/${hosts.api}/profile/v2`, profileV2)
  .route(`/${hosts.api}/profile/v2`, signUp)
  .route(`/${hosts.api}/profile/v3`, profileV3)
  .route(`/${hosts.api}/qln/v1`, hubV1)
  .route(`/${hosts.api}/qln/v2`, certificateCheck)
  .route(`/${hosts.api}/qln/v2`, courseBanners)
  .route(`/${hosts.api}/qln/v2`, hubV2)
  .route(`/${hosts.api}/social/v1`, social)
  .route(`/${hosts.api}/social/ws`, realtime)
  .route(`/${hosts.captcha}`, captcha)
  .route(`/${hosts.components}`, components)
  .route(`/${hosts.forms}`, forms)
  .route(`/${hosts.identityProvider}`, identityProvider)
  .route(`/${hosts.images}`, files)
  .route(`/${hosts.maps}`, maps)
  .route(`/${hosts.meetings}`, meetings)
  .route(`/${hosts.reports}`, reports)
  .route(`/${hosts.shortLinks}`, shortLinks)
  .route(`/${hosts.static}/img/icons`, icons)
  .route(`/${hosts.static}/legal`, legal)
  .route(`/${hosts.static}/subtitles`, subtitles)
  .route(`/${hosts.static}/trackers`, trackers)
  .route(`/${hosts.streams}`, streams)
  .route(`/${hosts.translate}`, translations)
  .route(`/${hosts.uploads}`, uploads)
  .route(`/${hosts.videos}`, outsideVideos)
  .notFound((c) =>
    c.json({ error: 'NOT_FOUND', message: `No service answers ${c.req.method} ${c.req.url}` }, 404),
  )
