import type { DataPreload } from '@/_core/config/data-preload'
import { shell as hubShell, tenant as hub } from './demo'

/** The settings of an app that serves only one course of the demo hub. */
export const tenant: DataPreload = {
  ...hub,
  COURSE_APP: true,
  courseSlug: 'first-aid',
  course: { id: 12 },
}

export const shell = { ...hubShell, appId: 'localhost.cavora.firstaid', appName: 'First Aid' }
