/** The pet that the sample pages of vets are about. */
export const patient = {
  id: 0,
  avatar: '/uploads/pet/cat-5.png',
  nickname: '团团 2月1天',
  sex: 2,
  con: '布偶猫 GG | 未绝育',
}

/** The pets that the user can consult a vet about. */
export const consultPets = [
  patient,
  { id: 1, avatar: '/uploads/pet/cat-1.png', nickname: '小咪 1岁3月', sex: 2, con: '中华田园猫 GG | 未绝育' },
]
