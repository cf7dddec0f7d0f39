export const FILEPICKER = {
  /** The name of the element that wraps an inserted file in rich text. */
  insertElement: 'filepicker-insert',

  /** The providers of linked files, each with a pattern that matches its URLs. */
  providers: {
    image: /\.(jpeg|jpg|gif|png)$/,
    youtube: /(?:youtu\.be\/|v\/|\/u\/\w\/|embed\/|watch\?)\??v?=?([^#&?]*)/,
    vimeo:
      /^https?:\/\/(?:www\.|player\.)?vimeo\.com\/(?:channels\/(?:\w+\/)?|groups\/[^/]*\/videos\/|album\/\d+\/video\/|video\/)?(\d+)(?:$|[/?])/,
    soundcloud: /^https?:\/\/(?:soundcloud\.com|snd\.sc)\/(.*)$/,
  },

  /** The CSS classes for inserted files. */
  style: {
    align: { left: 'fpi-align__left', center: 'fpi-align__center', right: 'fpi-align__right' },
    size: { full: 'fpi-size__full', half: 'fpi-size__half', quarter: 'fpi-size__quarter' },
  },
}
