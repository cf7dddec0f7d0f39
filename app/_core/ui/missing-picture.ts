/** Tells that there is a picture, where it is what the user came for. */
export const missingPicture = 'assets/images/image-not-found.svg'

/** For what must have an address all the same, and shows nothing. */
export const blankPicture =
  'data:image/gif;base64,R0lGODlhAQABAAAAACH5BAEKAAEALAAAAAABAAEAAAICTAEAOw=='
