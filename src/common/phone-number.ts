/**
 * Returns the digits of a phone number without the country code, however the user typed or pasted it: "+86
 * 138-0013-8000".
 */
export const normalisePhoneNumber = (text: string) =>
  text
    .normalize('NFKC')
    .replace(/\D/g, '')
    .replace(/^(00)?86(?=1\d{10}$)/, '')

/** Formats the input of a phone number field. A `maxlength` would cut off the end of a pasted "+86 138 0013 8000". */
export const formatPhoneInput = (text: string, longest = 11) => normalisePhoneNumber(text).slice(0, longest)
