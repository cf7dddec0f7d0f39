/**
 * Formatting the first date makes the web view load its calendars, which takes a slow phone over 100 ms. All
 * threads share them, so this worker loads them in the background.
 */
new Intl.DateTimeFormat('en', { dateStyle: 'medium' }).format(0)
close()
