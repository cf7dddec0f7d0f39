import {
  control,
  divIcon,
  icon,
  type LatLngTuple,
  map,
  marker,
  point,
  popup,
  tileLayer,
} from 'leaflet'
import 'leaflet/dist/leaflet.css'
import { nextTick } from 'vue'
import { ENVIRONMENT } from '@/_core/config/environment'
import { translate } from '@/_core/i18n/translate'
import { blankPicture } from '@/_core/ui/missing-picture'
import type { MapModel, MapPlace } from './map-visualization.controller'

const pointOf = ({ latitude, longitude }: MapPlace): LatLngTuple => [latitude, longitude]

const pinSize = 28
/** The height that the info window leaves free for the buttons at the bottom of the map, in pixels. */
const heightForButtons = 92
const pin = { iconSize: point(pinSize, pinSize), iconAnchor: point(pinSize / 2, pinSize) }

const iconOf = (place: MapPlace) =>
  place.icon
    ? icon({ ...pin, iconUrl: place.icon })
    : divIcon({ ...pin, className: 'map-pin fa fa-map-marker' })

/** Draws the map into `area`, with `card` in its info window. Returns a function that removes the map. */
export function drawMap(area: HTMLElement, card: HTMLElement, vm: MapModel) {
  const { places, chosen } = vm
  const isSingle = places.length === 1
  const leafletMap = map(area, {
    center: pointOf(vm.center),
    zoom: vm.zoom,
    // One finger or the mouse wheel scrolls the page as usual. Two fingers move the map.
    dragging: !matchMedia('(pointer: coarse)').matches,
    scrollWheelZoom: false,
    closePopupOnClick: false,
    attributionControl: false,
    zoomControl: false,
  })
  const { tiles, key } = ENVIRONMENT.maps
  const address = tiles.replace('{key}', encodeURIComponent(key))
  tileLayer(address, { errorTileUrl: blankPicture }).addTo(leafletMap)
  const titles = { zoomInTitle: translate('MAP.ZOOM_IN'), zoomOutTitle: translate('MAP.ZOOM_OUT') }
  control.zoom({ position: 'bottomleft', ...titles }).addTo(leafletMap)

  const info = popup({
    closeButton: !isSingle,
    closeOnEscapeKey: !isSingle,
    maxWidth: area.clientWidth - 48,
    // Longer content scrolls inside the info window.
    maxHeight: area.clientHeight - heightForButtons,
    offset: [0, 12 - pinSize],
  }).setContent(card)

  for (const place of places) {
    const options = { title: place.title ?? '', interactive: !isSingle, keyboard: !isSingle }
    marker(pointOf(place), { ...options, ...place.options, icon: iconOf(place) })
      .on('click', async () => {
        chosen.value = place
        // The info window takes the size of its content, so wait until the card is rendered.
        await nextTick()
        info.setLatLng(pointOf(place)).openOn(leafletMap).update()
      })
      .addTo(leafletMap)
  }

  if (isSingle) info.setLatLng(pointOf(places[0]!)).openOn(leafletMap)
  if (places.length > 1)
    leafletMap.fitBounds(places.map(pointOf), { padding: [40, 40], maxZoom: 14 })
  return () => void leafletMap.remove()
}
