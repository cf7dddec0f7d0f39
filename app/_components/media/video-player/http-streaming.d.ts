/** It only adds itself to the player. */
declare module '@videojs/http-streaming'
