import type { PetRecord } from '@/types/pet'

/** The pet that the pages of pet care are about, and what its page tells of it. */

export const pet: PetRecord = { id: 0, nickname: '灰灰', avatar: '/uploads/pet/dog-3.png', sex: 1 }

/** Those that a record can be about. */
export const petList: PetRecord[] = [pet, { ...pet, id: 1, nickname: '灰灰2', avatar: '/uploads/pet/dog-8.png' }]
