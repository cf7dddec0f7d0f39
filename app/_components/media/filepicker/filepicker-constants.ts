export const FILEPICKER = {
  /** Stands around a file in a rich text. */
  insertElement: 'filepicker-insert',

  /** Where a link to elsewhere can lead, and how it is known. */
  providers: {
    image: /\.(jpeg|jpg|gif|png)$/,
    youtube: /(?:youtu\.be\/|v\/|\/u\/\w\/|embed\/|watch\?)\??v?=?([^#&?]*)/,
    vimeo:
      /^https?:\/\/(?:www\.|player\.)?vimeo\.com\/(?:channels\/(?:\w+\/)?|groups\/[^/]*\/videos\/|album\/\d+\/video\/|video\/)?(\d+)(?:$|[/?])/,
    soundcloud: /^https?:\/\/(?:soundcloud\.com|snd\.sc)\/(.*)$/,
  },

  /** Classes for what is inserted. */
  style: {
    align: { left: 'fpi-align__left', center: 'fpi-align__center', right: 'fpi-align__right' },
    size: { full: 'fpi-size__full', half: 'fpi-size__half', quarter: 'fpi-size__quarter' },
  },
}
