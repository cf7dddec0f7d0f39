/** The file ids of the pictures that the image host draws by name; any other id is a landscape. */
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

/** The same picture in the shape of a phone's screen. */
export const tall = (picture: number) => picture + 100
