/** A feature of a place, such as parking. It is only shown if it has a `status`. */
export interface SearchMapMark {
  status?: unknown
  icon: string
  /** The translation key of the feature's name. */
  label: string
}

/** A store or a doctor, with the field names of the maps service. */
export interface SearchMapPlace {
  id: number
  name: string
  /** The icon class for the type of place. */
  icon?: string
  avatar?: string
  international_phone_number?: string
  formatted_address?: string
  metadata?: (SearchMapMark | SearchMapMark[])[]
  /**
   * The router state that the place's button opens. `srefLabel` is the translation key of the button's text.
   */
  sref?: string
  srefLabel?: string
}

/** A country with its states, a state with its cities, or a city with its places. */
export interface SearchMapArea {
  name?: string
  metadata?: {
    administrative_area_level_1?: SearchMapArea[]
    administrative_area_level_2?: SearchMapArea[]
    stores?: SearchMapPlace[]
    doctors?: SearchMapPlace[]
  }
}

export interface PlaceSearch {
  query: string
  filter(): void
}

export interface PlaceList extends PlaceSearch {
  isSearch: boolean
  searchedLocations: SearchMapPlace[]
  locations: SearchMapArea[]
  pagination: { end: boolean }
  results: unknown[]
  go(place: SearchMapPlace): void
}

export interface DoctorList extends PlaceSearch {
  doctors: SearchMapPlace[]
}

export interface Choice {
  label: string
  value: string | number
}

export interface Appointment {
  timePreference?: Choice
  payment?: Choice
  shareData?: boolean
  comments?: string
}

export interface PlaceFilter {
  options: { types: Record<string, boolean> }
  doSearchMap(): void
}
