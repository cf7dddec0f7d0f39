/** A message that leads to the new-password screen. */
export interface Mail {
  to: string
  personId: number
  token: string
  address: string
}

export const mails: Mail[] = []
