/** People who keep pets, as the search of the stroll tab and the lists of a keeper show them. */

export interface PetLordCard {
  id: number
  name: string
  /** Of the account. */
  number: string
  fans: number
  /** Whether the user follows the keeper. */
  fol: boolean
}

export interface KeeperContact {
  id: number
  imgUrl: string
  name: string
  tag?: string
  /** How many posts there are. */
  dynam?: number
  /** In units of ten thousand. */
  fans?: number
  attent: boolean
}

export const petLord: PetLordCard[] = [
  { id: 1, name: '新手养宠', number: '308415726', fans: 5, fol: false },
  { id: 2, name: '新手养宠', number: '308415726', fans: 3, fol: false },
]
