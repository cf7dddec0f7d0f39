export const APP_WEBINARS = {
  /** How many panelists an event or a card names. */
  params: { panelistsLimit: 3 },
}
