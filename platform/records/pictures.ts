/** The file ids of pictures for which the platform has a drawing. Any other id shows a landscape. */
export const pictures = {
  logo: 700,
  icon: 701,
  academy: 710,
  firstAid: 721,
  dementia: 722,
  medication: 723,
  lastPhase: 724,
  cleanHands: 725,
  balance: 731,
  ready: 732,
  back: 733,
  walking: 734,
  research: 735,
  reminders: 736,
} as const

/** Returns the file id of the same picture in portrait format. */
export const tall = (picture: number) => picture + 100
