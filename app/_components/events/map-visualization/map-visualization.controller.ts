import { shallowRef } from 'vue'
import type { HubEvent } from '@/_core/data/records/article'

export interface MapPlace {
  /** In degrees. */
  latitude: number
  longitude: number
  title?: string | null
  /** The event that takes place there. */
  model?: HubEvent
  /** Its position among the places; the map sets it. */
  id?: number
  /** The address of a picture for its marker. */
  icon?: string
  options?: object
}

const isPlace = (place?: Partial<MapPlace>) =>
  Number.isFinite(place?.latitude) && Number.isFinite(place?.longitude)

const mean = (numbers: number[]) =>
  numbers.reduce((sum, number) => sum + number, 0) / (numbers.length || 1)

/** The places are read once. */
export function MapVisualizationDirectiveController(given?: MapPlace[]) {
  const places = Array.isArray(given) ? given.filter(isPlace) : []
  places.forEach((place, index) => (place.id = index))

  return {
    places,
    center: {
      latitude: mean(places.map(({ latitude }) => latitude)),
      longitude: mean(places.map(({ longitude }) => longitude)),
    },
    zoom: 6,
    /** Whose card is filled in: that of a single place always, else that of the last marker tapped. */
    chosen: shallowRef(places.length === 1 ? places[0] : undefined),
  }
}

export type MapModel = ReturnType<typeof MapVisualizationDirectiveController>
