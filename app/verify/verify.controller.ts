import { ref } from 'vue'
import { APP } from '@/_core/config/app'
import { APP_UI_CONSTANT } from '@/_core/config/app-ui-constant'
import { ENVIRONMENT } from '@/_core/config/environment'
import { listen } from '@/_core/kernel/events'
import { useLifetime } from '@/_core/kernel/lifetime'
import { scope } from '@/_core/kernel/scope'
import { shadeBlendConvert } from '@/_core/ui/shade-blend-convert'
import { applyTheme } from '@/_core/ui/theme'
import { APP_VERIFY_CONSTANT } from './verify.constant'

declare module '@/_core/kernel/scope' {
  interface SharedScope {
    /** The colours of the certificate check, whose screens belong to no hub. */
    theme?: Record<string, string>
  }
}

export function VerifyController() {
  scope.theme = buildTheme()
  applyTheme(scope.theme)
  // Restore the default colours when the user leaves the certificate check, for example through its link to a
  // course.
  useLifetime().onEnd(() => applyTheme())

  const defaultLogo = APP.authentication.brand.logo
  const logo = ref(defaultLogo)
  listen(APP_VERIFY_CONSTANT.events.logo, (id) => {
    logo.value = id ? `${ENVIRONMENT.api.filesV2}/${id}/view?height=80` : defaultLogo
  })
  return { logo }
}

function buildTheme() {
  const { theme } = APP_UI_CONSTANT
  function colorOf(name: string): string {
    const entry = theme[name]!
    return typeof entry === 'string'
      ? entry
      : shadeBlendConvert(colorOf(entry.from), entry.percentage)
  }
  return Object.fromEntries(Object.keys(theme).map((name) => [name, colorOf(name)]))
}
