import { runExternalLinks } from '@/_components/portal/cavora-external-links/cavora-external-links.run'
import { notchDetector } from '@/_core/_components/notch-detector/notch-detector'
import { runDeepLinks } from '@/_core/authentication/itsme/deep-links.run'
import { runRules } from '@/_core/authentication/screen-rules.run'
import { Connection } from '@/_core/device/connection'
import { runKeyboard } from '@/_core/device/keyboard.run'
import { runOpenUrl } from '@/_core/device/open-url.run'
import { runStatusBar } from '@/_core/device/status-bar.run'
import type { Feature } from '@/_core/feature'
import { AppHistory } from '@/_core/navigation/app-history'
import { runEndScreens } from '@/_core/navigation/end-screens.run'
import { runFollowScreens } from '@/_core/navigation/follow-screens.run'
import { openNearestAddress } from '@/_core/navigation/open-address'
import { runReportScreens } from '@/_core/navigation/report-screens.run'
import { runReturnStates } from '@/_core/navigation/return-states.run'
import { router } from '@/_core/navigation/router'
import { runWatchTyping } from '@/_core/navigation/typing.run'
import { runNotifications } from '@/_core/notifications/notifications.run'
import { runMissedChanges } from '@/_core/realtime/missed-changes.run'
import { runNextUser } from '@/_core/tenant/next-user.run'
import { runStoreTenant } from '@/_core/tenant/stored-tenant'
import { runBackKey } from '@/_core/ui/back-key.run'
import { syncAppFrame } from '@/_core/ui/app-frame.run'
import { runDismissals } from '@/_core/ui/dismissed'
import { runDoubleTaps } from '@/_core/ui/double-taps.run'
import { runHubStyles } from '@/_core/ui/hub-styles.run'
import { runCurrentCourse } from './current-course.run'
import { mainStates } from './main.states'
import { runRefresh } from './refresh.run'
import { runSystemEvents } from './system-events.run'

export const main: Feature = {
  states: mainStates,
  run() {
    router.urlService.rules.otherwise(openNearestAddress)
    runFollowScreens()
    runWatchTyping()
    runReportScreens()
    runRules()
    runEndScreens()
    runReturnStates()
    // Create `Connection` and `AppHistory` now and not when they are first used: they must record the state
    // of the connection and all opened screens from the start.
    Connection()
    AppHistory()
    runBackKey()
    syncAppFrame()
    runCurrentCourse()
    notchDetector()
    runDoubleTaps()
    runDismissals()
    runExternalLinks()
    runHubStyles()
    runStoreTenant()
    runNextUser()
    runOpenUrl()
    runSystemEvents()
    runMissedChanges()
    runRefresh()
    runNotifications()
    void runStatusBar()
    void runKeyboard()
    void runDeepLinks()
  },
}
