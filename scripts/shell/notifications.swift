
// The app delegate receives all notifications. The push plug-in intercepts these calls, and handles push
// messages itself. Other notifications, which the app creates on the phone, are forwarded to the native
// shell, for its plug-in for local notifications. Nothing creates such notifications yet.
extension AppDelegate: UNUserNotificationCenterDelegate {
    private func router(for notification: UNNotification) -> NotificationRouter? {
        if notification.request.trigger is UNPushNotificationTrigger { return nil }
        let scenes = UIApplication.shared.connectedScenes.compactMap { $0.delegate as? SceneDelegate }
        let screen = scenes.first?.window?.rootViewController as? CAPBridgeViewController
        return screen?.bridge?.notificationRouter
    }

    func userNotificationCenter(_ center: UNUserNotificationCenter,
                                willPresent notification: UNNotification,
                                withCompletionHandler done: @escaping (UNNotificationPresentationOptions) -> Void) {
        guard let shell = router(for: notification) else { return done([.banner, .list, .sound]) }
        shell.userNotificationCenter(center, willPresent: notification, withCompletionHandler: done)
    }

    func userNotificationCenter(_ center: UNUserNotificationCenter,
                                didReceive response: UNNotificationResponse,
                                withCompletionHandler done: @escaping () -> Void) {
        guard let shell = router(for: response.notification) else { return done() }
        shell.userNotificationCenter(center, didReceive: response, withCompletionHandler: done)
    }
}
