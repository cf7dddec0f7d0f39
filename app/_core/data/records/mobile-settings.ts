/** With what a phone registers for the push messages of a hub or a course. */
export interface MobileSettings {
  oneSignalId: string
  senderId: string
}
