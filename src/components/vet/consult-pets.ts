import type { PetRecord } from '@/types/pet'

/** A pet that a vet is asked about. */
export interface ConsultPet extends PetRecord {
  nickname: string
  breed: string
  age: string
  /** Whether it is neutered. */
  neutered: string
  /** Number of its card at the clinic. */
  card: string
}

export const consultPets: ConsultPet[] = [
  {
    id: 0,
    avatar: '/uploads/pet/cat-5.png',
    nickname: '团团',
    sex: 2,
    breed: '布偶猫',
    age: '2月1天',
    neutered: '未绝育',
    card: '20230825001',
  },
  {
    id: 1,
    avatar: '/uploads/pet/cat-1.png',
    nickname: '小咪',
    sex: 2,
    breed: '中华田园猫',
    age: '1岁3月',
    neutered: '已绝育',
    card: '20230825002',
  },
]

export const petFacts = (pet: ConsultPet) => `${pet.age} ${pet.breed} | ${pet.neutered}`
