import { checkDigit, hasCheckDigit } from '../../src/models/identity'

/** The national register of persons, which checks whether a name, an ID number and a face belong together. */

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

/** Accepts any other valid number with any name, so that everybody can try the app. */
export function isCitizen(name: string, idNumber: string): boolean {
  const knownCitizen = citizens.find((citizen) => citizen.idNumber === idNumber)
  return knownCitizen ? knownCitizen.name === name : name !== '' && hasCheckDigit(idNumber)
}

/** Returns the identity card of the user with this nickname. */
export function cardOf(nickname: string, serial: number): Pick<Citizen, 'name' | 'idNumber'> {
  const knownCitizen = citizens.find(({ name }) => nickname.includes(name))
  const idNumber = `31010119900101${String(serial % 1000).padStart(3, '0')}`
  return knownCitizen ?? { name: '王安', idNumber: idNumber + checkDigit(idNumber) }
}
