/*
 * Keeps the pets of all users in one shared list, which starts with the pets of the seeded
 * transport requests and goes on with those of users 1 and 2. Deleting sets a flag instead of
 * dropping the row, so a search by id in `pets` still finds such a pet, while `petsOf` leaves it
 * out.
 */
import type { PetRecord } from '../../src/types/pet'
import { state } from '../base/world'
import { publishedRequests } from '../seeds/transport'
import { members } from './people'

export interface Pet extends PetRecord {
  user_id: number
  /** 1 if the owner has deleted the pet. Earlier orders still show it. */
  deleted: 0 | 1
}

/** Returns the id of a pet in a seeded transport request. */
export const travellerId = (request: number, which: number) => 1000 + request * 10 + which

/**
 * `record` is spread first, so that the id, the owner and the cleared flag win over fields of the
 * same name in it.
 */
const pet = (id: number, user_id: number, record: Omit<PetRecord, 'id'> & { avatar: string }): Pet => ({
  ...record,
  id,
  user_id,
  deleted: 0,
})

/** Returns the pets in the transport requests of other users. */
const travellers = (): Pet[] =>
  publishedRequests.flatMap(({ member, pets }, at) =>
    pets.map(([category, bodyweight], which) => {
      // Pictures are numbered 1 to 8 by request: request 9 gets number 2. Pets of one category in
      // the same request share a picture, and a category other than '狗' gets a cat.
      const avatar = `/uploads/pet/${category === '狗' ? 'dog' : 'cat'}-${(at % 8) + 1}.png`
      // `member` is an index into `members`, not a user id: index 0 is user 2001. An index past
      // the end would throw here.
      return pet(travellerId(at, which), members[member]!.id, { avatar, category, bodyweight })
    }),
  )

export const pets = state((): Pet[] => [
  ...travellers(),
  pet(1, 1, {
    nickname: '豆包',
    avatar: '/uploads/pet/cat-1.png',
    category: '猫',
    variety: '中华田园猫',
    sex: '2',
    birth: '2022-04-12',
    bodyweight: '5.2',
    sterilize: '已绝育',
    vaccine: '已接种',
    temper: '亲人',
    petprofiles: '见人就蹭，最爱冻干',
    health: '肠胃敏感，不能喂牛奶',
  }),
  pet(2, 1, {
    nickname: '年糕',
    avatar: '/uploads/pet/cat-3.png',
    category: '猫',
    variety: '英国短毛猫',
    sex: '1',
    birth: '2023-09-01',
    bodyweight: '4.1',
    sterilize: '已绝育',
    vaccine: '已接种',
    temper: '胆小怕生',
    petprofiles: '怕生，会躲在床底，请不要硬抱',
  }),
  pet(3, 1, {
    nickname: '面包',
    avatar: '/uploads/pet/dog-1.png',
    category: '狗',
    variety: '威尔士柯基',
    sex: '2',
    birth: '2021-06-18',
    bodyweight: '11.5',
    vaccine: '已接种',
    temper: '活泼好动',
    petprofiles: '',
  }),
  pet(4, 2, {
    nickname: '土豆',
    avatar: '/uploads/pet/dog-2.png',
    category: '狗',
    variety: '金毛寻回犬',
    sex: '2',
    birth: '2020-02-02',
    bodyweight: '28.0',
    petprofiles: '爬山小能手',
  }),
  pet(5, 1, {
    nickname: '小栗子',
    avatar: '/uploads/pet/cat-8.png',
    category: '猫',
    variety: '',
    sex: '1',
    birth: '',
    bodyweight: '',
    petprofiles: '楼下捡到的小猫，暂住在家',
  }),
])

/**
 * The array is new, but its pets are the stored objects, so changing one changes the record. A
 * user without pets gets an empty array.
 */
export const petsOf = (userId: number) => pets().filter((pet) => pet.user_id === userId && !pet.deleted)
