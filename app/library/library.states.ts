import { PermissionGate } from '@/_core/authentication/permission-gate'
import { crumb, landingCrumb } from '@/_core/navigation/bread-crumbs'
import type { ScreenState } from '@/_core/navigation/router'
import { isLibraryDisabled, ResolveFile } from './library.guards'

export const libraryStates: ScreenState[] = [
  {
    name: 'app.library',
    abstract: true,
    url: '/library',
    guards: { isApproved: () => PermissionGate().isApproved(), isLibraryDisabled },
  },
  {
    name: 'app.library.list',
    url: '/:filesId?path',
    params: { filesId: { value: null, squash: true } },
    data: {
      stateType: 'PRIVATE',
      redirectTo: 'LOGIN',
      breadCrumb: [landingCrumb, crumb('LIBRARY', 'app.library.list')],
    },
    guards: { file: ResolveFile },
    views: { 'content@app': () => import('./library.list.mobile.vue') },
  },
]
