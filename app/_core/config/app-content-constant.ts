const type = (name: string, className: string, slug: string) => ({
  action: 'ACCESS_NOW',
  class: className,
  name,
  slug,
})

/** The kinds of content that a hub can show on cards, such as news, courses and events. */
export const APP_CONTENT_CONSTANT = {
  types: {
    BLOG: type('BLOG', 'is-blog', 'blog'),
    COURSE: type('COURSE', 'is-course', 'course'),
    EVENT: type('EVENT', 'is-event', 'event'),
    LIBRARY_FILE: type('LIBRARY_FILE', 'is-library-file', 'libraryFile'),
    PAGES: type('PAGES', 'is-pages', 'pages'),
    PRODUCT: type('PRODUCT', 'is-product', 'product'),
    STEP: type('STEP', 'is-step', 'step'),
  },
}
