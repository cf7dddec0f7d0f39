const twoDigits = (count: number) => String(Math.floor(count) % 60).padStart(2, '0')

/** Formats a duration as "00:01:05". */
export const clockTime = (seconds: number) =>
  [seconds / 3600, seconds / 60, seconds].map(twoDigits).join(':')

/** Formats a duration as "01:05", and with hours only if there are any. */
export const shortClockTime = (seconds: number) => clockTime(seconds).replace(/^00:/, '')
