/** An email with a link to the screen where people choose a new password. */
export interface Mail {
  to: string
  personId: number
  token: string
  address: string
}

export const mails: Mail[] = []

/** An email that invites somebody, for example to an event or to the panel of its webinar. */
export interface Invitation {
  to: string
  subject: string
  /** The URL of the screen in the web client to which the email links. */
  address?: string
}

export const invitations: Invitation[] = []

/** A contact form that somebody has sent. */
export interface FormMail {
  to: string
  fields: Partial<Record<string, string>>
}

export const formMails: FormMail[] = []
