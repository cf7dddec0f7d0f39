/**
 * Declares the package for video streams, which has no types. Importing it is enough: it registers itself
 * with the video player.
 */
declare module '@videojs/http-streaming'
