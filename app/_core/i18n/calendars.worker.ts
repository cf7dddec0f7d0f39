/**
 * The first date that is formatted has the web view read its calendars, which takes a slow phone over
 * a tenth of a second. They are kept for all its threads, so this one does the waiting.
 */
new Intl.DateTimeFormat('en', { dateStyle: 'medium' }).format(0)
close()
