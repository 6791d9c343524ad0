/** Resident identity cards and their numbers of 18 digits. */

const ID_NUMBER = /^([1-6][1-9]|50)\d{4}(18|19|20)\d{2}(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])\d{3}[\dXx]$/

export const isIdNumber = (idNumber: string) => ID_NUMBER.test(idNumber)

/** Returns the holder's age in full years. The number must be well-formed. */
export function ageOf(idNumber: string, today = new Date()): number {
  const [year, month, day] = [idNumber.slice(6, 10), idNumber.slice(10, 12), idNumber.slice(12, 14)].map(Number)
  const monthsPast = today.getMonth() + 1 - month!
  const hadBirthday = monthsPast > 0 || (monthsPast === 0 && today.getDate() >= day!)
  return today.getFullYear() - year! - (hadBirthday ? 0 : 1)
}

/** Returns the last character of a number, calculated from all others (GB 11643). */
export function checkDigit(idNumber: string): string {
  const sum = Array.from(idNumber.slice(0, 17)).reduce((total, digit, at) => total + Number(digit) * 2 ** (17 - at), 0)
  return '10X98765432'[sum % 11]!
}

export const hasCheckDigit = (idNumber: string) => checkDigit(idNumber) === idNumber.slice(17).toUpperCase()

export const maskedIdNumber = (idNumber: string) => idNumber.replace(/^(.{4}).{10}/, '$1**********')

/** Returns the holder's name and number from the recognised lines on the front of a card. */
export function readIdCard(lines: readonly string[]): { name: string; idNumber: string } {
  const after = (label: string) => {
    const at = lines.slice(0, -1).lastIndexOf(label)
    return at < 0 ? '' : lines[at + 1]!
  }
  return { name: after('姓名'), idNumber: after('公民身份号码') }
}
