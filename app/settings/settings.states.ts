import { APP } from '@/_core/config/app'
import { crumb } from '@/_core/navigation/bread-crumbs'
import type { LoadView, ScreenState } from '@/_core/navigation/router'
import { ResolveImageType, ResolveLanguages } from './settings.guards'

const stateOf = (area: string) => `app.settings${area}.home`
const crumbOf = (label: string, area: string) => crumb(label, stateOf(area))
const landing = crumb(APP.defaultLoggedStateName ?? 'FEED', APP.defaultLoggedState)
const home = crumbOf('HOME', '')
const profile = crumbOf('PROFILE', '.profile')

/** Creates the router states for a part of the settings, such as ".profile.main", and for its only screen. */
function area(
  name: string,
  label: string,
  above: ReturnType<typeof crumb>[],
  view: LoadView,
  more?: Pick<ScreenState, 'url' | 'guards'>,
): ScreenState[] {
  const breadCrumb = [...above, crumbOf(label, name)]
  const stateName = `app.settings${name}`
  return [
    { name: stateName, abstract: true, url: `/${stateName.split('.').at(-1)}` },
    {
      name: stateOf(name),
      url: '',
      data: { stateType: 'PRIVATE', redirectTo: 'LOGIN', breadCrumb },
      views: { 'settings@app': view },
      ...more,
    },
  ]
}

export const settingsStates: ScreenState[] = [
  area('', 'SETTINGS', [landing], () => import('./settings.home.mobile.vue')),
  area('.profile', 'PROFILE', [home], () => import('./profile/settings-profile.home.mobile.vue')),
  area(
    '.profile.main',
    'MAIN',
    [home, profile],
    () => import('./profile/settings-profile-main.home.mobile.vue'),
  ),
  area(
    '.profile.biography',
    'BIOGRAPHY',
    [home, profile],
    () => import('./profile/settings-profile-biography.home.mobile.vue'),
  ),
  area(
    '.preferences',
    'PREFERENCES',
    [home],
    () => import('./preferences/settings-preferences.home.mobile.vue'),
    { guards: { languages: ResolveLanguages } },
  ),
  area(
    '.legal',
    'LEGAL',
    [crumbOf('SETTINGS', '')],
    () => import('./settings-legal.home.mobile.vue'),
  ),
  area('.images', 'IMAGES', [home], () => import('./images/settings-images.home.mobile.vue'), {
    url: '/{imageType:int}',
    guards: { imageType: ResolveImageType },
  }),
].flat()
