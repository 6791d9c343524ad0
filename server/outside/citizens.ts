import { checkDigit, hasCheckDigit } from '../../src/models/identity'

/** The state's register of persons, which tells the platform whether a name, a number and a face are one person. */

export interface Citizen {
  name: string
  idNumber: string
  sex: string
  address: string
}

export const citizens: Citizen[] = [
  { name: '林小满', idNumber: '310104199605202348', sex: '女', address: '上海市徐汇区天平路 188 弄 6 号' },
  { name: '陈默', idNumber: '310104199011023713', sex: '男', address: '上海市徐汇区龙华路 2518 弄 21 号' },
  { name: '周野', idNumber: '310115199412252831', sex: '男', address: '上海市浦东新区锦绣路 960 弄 3 号' },
]

/** Any other possible number belongs to whoever names it, so that everybody can try the app. */
export function isCitizen(name: string, idNumber: string): boolean {
  const knownCitizen = citizens.find((citizen) => citizen.idNumber === idNumber)
  return knownCitizen ? knownCitizen.name === name : name !== '' && hasCheckDigit(idNumber)
}

/** The card in the hands of whoever goes by this nickname. */
export function cardOf(nickname: string, serial: number): Pick<Citizen, 'name' | 'idNumber'> {
  const knownCitizen = citizens.find(({ name }) => nickname.includes(name))
  const idNumber = `31010119900101${String(serial % 1000).padStart(3, '0')}`
  return knownCitizen ?? { name: '王安', idNumber: idNumber + checkDigit(idNumber) }
}
