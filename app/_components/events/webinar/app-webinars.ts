export const APP_WEBINARS = {
  /** The maximum number of panelists that an event or a card lists. */
  params: { panelistsLimit: 3 },
}
