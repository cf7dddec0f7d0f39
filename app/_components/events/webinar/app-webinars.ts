export const APP_WEBINARS = {
  /**
   * The maximum number of panelists that are listed on the screen or card of a webinar. Others are only
   * counted.
   */
  params: { panelistsLimit: 3 },
}
