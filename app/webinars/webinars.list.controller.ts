import { useScreenTitle } from '@/_core/navigation/screen-title'

/** The service has no list of webinars: each is reached through its event. */
export const WebinarListController = () => useScreenTitle('WEBINARS')
