import { shallowRef } from 'vue'
import type { HubEvent } from '@/_core/data/records/article'

export interface MapPlace {
  /** The position of the place: its latitude and longitude, in degrees. */
  latitude: number
  longitude: number
  title?: string | null
  /** The event that takes place at this location. */
  model?: HubEvent
  /** The index of this place in the list of places. The map sets it. */
  id?: number
  /** The URL of a picture for the marker. */
  icon?: string
  options?: object
}

const isPlace = (place?: Partial<MapPlace>) =>
  Number.isFinite(place?.latitude) && Number.isFinite(place?.longitude)

const mean = (numbers: number[]) =>
  numbers.reduce((sum, number) => sum + number, 0) / (numbers.length || 1)

/** Creates the state of a map from a list of places. Later changes of the list have no effect. */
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
    /** The place that the card describes: the only place, or else the one whose marker was tapped last. */
    chosen: shallowRef(places.length === 1 ? places[0] : undefined),
  }
}

export type MapModel = ReturnType<typeof MapVisualizationDirectiveController>
