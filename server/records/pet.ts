import { state } from '../base/world'

export interface Pet {
  id: number
  user_id: number
  nickname: string
  avatar: string
  /** 1 female, 2 male. */
  sex: 1 | 2
  birth: string
  variety: string
  /** In kilograms. */
  bodyweight: string
}

const pet = (id: number, user_id: number, record: Omit<Pet, 'id' | 'user_id'>): Pet => ({ id, user_id, ...record })

export const pets = state((): Pet[] => [
  pet(1, 1, {
    nickname: '豆包',
    avatar: '/uploads/pet/cat-1.png',
    sex: 2,
    birth: '2022-04-12',
    variety: '中华田园猫',
    bodyweight: '5.2',
  }),
  pet(2, 1, {
    nickname: '年糕',
    avatar: '/uploads/pet/cat-3.png',
    sex: 1,
    birth: '2023-09-01',
    variety: '英国短毛猫',
    bodyweight: '4.1',
  }),
  pet(3, 1, {
    nickname: '面包',
    avatar: '/uploads/pet/dog-1.png',
    sex: 2,
    birth: '2021-06-18',
    variety: '威尔士柯基',
    bodyweight: '11.5',
  }),
  pet(4, 2, {
    nickname: '土豆',
    avatar: '/uploads/pet/dog-2.png',
    sex: 2,
    birth: '2020-02-02',
    variety: '金毛寻回犬',
    bodyweight: '28.0',
  }),
])
