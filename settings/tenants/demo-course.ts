import type { DataPreload } from '@/_core/config/data-preload'
import { shell as hubShell, tenant as hub } from './demo'

/** One course of the demo hub as an app of its own. */
export const tenant: DataPreload = {
  ...hub,
  COURSE_APP: true,
  courseSlug: 'first-aid',
  course: { id: 12 },
}

export const shell = { ...hubShell, appId: 'localhost.cavora.firstaid', appName: 'First Aid' }
