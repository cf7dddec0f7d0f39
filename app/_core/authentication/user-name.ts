/** An international phone number: "+" or "00", a country's calling code, and the number. */
const PHONE_PATTERN =
  /^(?:\+|00)(?:[17]|2[07]|3[0-469]|4[013-9]|5[1-8]|6[0-6]|8[1246]|9[0-58]|(?:2[1-689]|3[578]|42|5[09]|6[7-9]|8[035789]|9[679])\d)\d{1,14}$/

export const EMAIL_PATTERN =
  /^(?:[^<>()[\]\\.,;:\s@"]+(?:\.[^<>()[\]\\.,;:\s@"]+)*|"[^"]+")@(?:\[\d{1,3}(?:\.\d{1,3}){3}\]|(?:[a-zA-Z\d-]+\.)+[a-zA-Z]{2,})$/

/** People sign in with an e-mail address or an international mobile number. */
export const userNamePattern = new RegExp(`${PHONE_PATTERN.source}|${EMAIL_PATTERN.source}`)
