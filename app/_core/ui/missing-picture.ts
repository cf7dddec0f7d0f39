/** The placeholder for a picture that failed to load, for places where the user expects to see one. */
export const missingPicture = 'assets/images/image-not-found.svg'

/** A transparent image, for elements that need a URL but should show nothing. */
export const blankPicture =
  'data:image/gif;base64,R0lGODlhAQABAAAAACH5BAEKAAEALAAAAAABAAEAAAICTAEAOw=='
