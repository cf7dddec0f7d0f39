/*
 * Draws each map tile as an SVG image from the numbers in its URL, once the key in the query has
 * been checked.
 */
import { localDeployment } from '../../settings/deployment.ts'
import { colors } from '../pictures/colors.ts'
import { refuse } from '../rules/refuse.ts'
import { service } from '../rules/service.ts'

/** The external maps service. Instead of a real map, its tiles show only a grid and their coordinates. */
export const maps = service()

const lines = [0, 64, 128, 192].map((at) => `M${at} 0v256M0 ${at}h256`).join('')

// The patterns admit only digits, so the values can go into the SVG without escaping.
maps.get('/tiles/:zoom{\\d+}/:column{\\d+}/:row{\\d+}', (c) => {
  if (c.req.query('key') !== localDeployment.CAVORA_MAPS_KEY) refuse(403, 'ACCESS_DENIED')
  const { zoom, column, row } = c.req.param()
  const tile = `<svg xmlns="http://www.w3.org/2000/svg" width="256" height="256">
    <rect width="256" height="256" fill="${colors.mist}"/>
    <path d="${lines}" stroke="${colors.sky}"/>
    <text x="6" y="16" font-family="sans-serif" font-size="10" fill="${colors.sky}">${zoom}/${column}/${row}</text>
  </svg>`
  return c.body(tile, 200, { 'Content-Type': 'image/svg+xml', 'Cache-Control': 'max-age=3600' })
})
