const sequences = ['abcdefghijklmnopqrstuvwxyz', '01234567890', 'qwertyuiop', 'asdfghjkl', '!@#$%&']

const hasSequence = (password: string) =>
  [...password.toLowerCase()].some((_, start, { length }) => {
    const part = password.toLowerCase().slice(start, start + 4)
    return start + 4 <= length && sequences.some((sequence) => sequence.includes(part))
  })

const rules: ((password: string) => boolean)[] = [
  ({ length }) => length >= 6 && length <= 16,
  (password) => !/\s/.test(password),
  (password) => !hasSequence(password),
  (password) => !/(.)\1\1/.test(password),
  (password) => /[a-z]/.test(password),
  (password) => /[A-Z]/.test(password),
  (password) => /\d/.test(password),
  (password) => /[^\w\s]/.test(password),
]

/**
 * Rates the strength of a new password, as the real authorization service does. The password is valid only if
 * it follows all rules.
 */
export function scorePassword(password: string) {
  const kept = rules.filter((rule) => rule(password)).length
  const length = Math.min(password.length / 12, 1)
  return { score: Math.round((kept / rules.length) * length * 100), valid: kept === rules.length }
}
