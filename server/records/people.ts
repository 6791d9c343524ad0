import { accounts } from './account'

export interface Person {
  id: number
  nickname: string
  avatar: string
}

/** Sitters work with an app of their own; to this one they are people with a name and a face. */
export const sitters: Person[] = [
  { id: 1001, nickname: '苏晴', avatar: '/uploads/avatar/17.png' },
  { id: 1002, nickname: '顾小北', avatar: '/uploads/avatar/22.png' },
  { id: 1003, nickname: '何慧', avatar: '/uploads/avatar/15.png' },
]

export const serviceAgent: Person = { id: 9001, nickname: '客服小璞', avatar: '/assets/img/kefuchatavatar.png' }

export const personOf = (id: number): Person | undefined =>
  [serviceAgent, ...sitters, ...accounts()].find((person) => person.id === id)
