import { useScreenTitle } from '@/_core/navigation/screen-title'

/** The service has no list of webinars. Users open a webinar through its event. */
export const WebinarListController = () => useScreenTitle('WEBINARS')
