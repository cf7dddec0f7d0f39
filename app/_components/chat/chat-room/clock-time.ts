const twoDigits = (count: number) => String(Math.floor(count) % 60).padStart(2, '0')

/** "00:01:05" */
export const clockTime = (seconds: number) =>
  [seconds / 3600, seconds / 60, seconds].map(twoDigits).join(':')

/** "01:05", and the hours only when there are any. */
export const shortClockTime = (seconds: number) => clockTime(seconds).replace(/^00:/, '')
