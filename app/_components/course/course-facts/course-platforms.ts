import type { CourseMobilePlatform } from '@/_core/data/records/course-details'

/** A platform on which a course can be followed: the web, or a mobile app of its own. */
export interface CoursePlatform {
  klassIcon: string
  name: string
  /** The URL of the app in the store of its platform. */
  href?: string
}

const web: CoursePlatform = { klassIcon: 'fa-laptop', name: 'Web' }

export const webPlatforms = (interfaceType: string) => (interfaceType.includes('WEB') ? [web] : [])

export function mobilePlatform({ type, packageName, appId }: CourseMobilePlatform): CoursePlatform {
  if (type === 'ANDROID' && packageName) {
    const href = `https://play.google.com/store/apps/details?id=${encodeURIComponent(packageName)}`
    return { klassIcon: 'fa-android', name: 'Android', href }
  }
  if (type === 'IOS' && appId) {
    const href = `https://apps.apple.com/app/id${encodeURIComponent(appId)}`
    return { klassIcon: 'fa-apple', name: 'iOS', href }
  }
  return web
}
