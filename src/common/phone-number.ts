/** A phone number as the platform writes it, however it was typed, pasted or filled in: "+86 138-0013-8000". */
export const phoneNumber = (text: string) =>
  text
    .normalize('NFKC')
    .replace(/\D/g, '')
    .replace(/^(00)?86(?=1\d{10}$)/, '')

/** The text of a field for mobile numbers. With a `maxlength` the kit would cut a pasted "+86 138 0013 8000" unread. */
export const typedPhone = (text: string, longest = 11) => phoneNumber(text).slice(0, longest)
