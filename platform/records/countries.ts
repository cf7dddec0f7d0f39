/** The countries of mobile numbers, with the English names that the profile service returns. */
export const countries = [
  ['BE', '32', 'Belgium'],
  ['BR', '55', 'Brazil'],
  ['FR', '33', 'France'],
  ['DE', '49', 'Germany'],
  ['IE', '353', 'Ireland'],
  ['IT', '39', 'Italy'],
  ['LU', '352', 'Luxembourg'],
  ['MA', '212', 'Morocco'],
  ['NL', '31', 'Netherlands'],
  ['PL', '48', 'Poland'],
  ['PT', '351', 'Portugal'],
  ['ES', '34', 'Spain'],
  ['TR', '90', 'Turkey'],
  ['GB', '44', 'United Kingdom'],
  ['US', '1', 'United States'],
].map(([isoCode, phoneCode, label]) => ({ isoCode, phoneCode, label }))
