/** The package has no types. Importing it is enough: it registers itself with the player. */
declare module '@videojs/http-streaming'
