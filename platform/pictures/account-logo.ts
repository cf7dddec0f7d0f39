/** The logo of the account with which people sign in: a keyhole in a disc. */
export const accountLogo = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 64 64">
  <circle cx="32" cy="32" r="32" fill="#1d486c"/>
  <path d="M28 33a9 9 0 1 1 8 0l3 15H25z" fill="#f1f3f5"/>
</svg>`
