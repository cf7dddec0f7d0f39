/** A message that leads to the new-password screen. */
export interface Mail {
  to: string
  personId: number
  token: string
  address: string
}

export const mails: Mail[] = []

/** A message that asks somebody to an event, or into the panel of its webinar. */
export interface Invitation {
  to: string
  subject: string
  /** The screen to which it leads, in the web client. */
  address?: string
}

export const invitations: Invitation[] = []

/** What somebody has written into a contact form. */
export interface FormMail {
  to: string
  fields: Partial<Record<string, string>>
}

export const formMails: FormMail[] = []
