import { DEFAULT_MAX_LETTERS } from '../../src/common/limits'
import { $validate } from '../../src/common/validate'
import { PET_SOURCE, petRules } from '../../src/models/pet'
import type { PetField, PetRecord } from '../../src/types/pet'
import { nextId, ownRecord, paged, refuse } from '../base/call'
import { DAY, isDay } from '../base/time'
import { ownPicture } from '../base/uploads'
import type { Call, Routes } from '../records/call'
import { refuseFlood } from '../records/flood'
import { pets, petsOf, type Pet } from '../records/pet'

/** Pets, and the form that describes them. */

/** The page size for requests without a page, which get the whole list. */
const WHOLE_LIST = 100

const select = (name: string, title: string, content_list: Record<string, string>): PetField => ({
  name,
  title,
  type: 'select',
  contentArr: Object.entries(content_list).map(([value, label]) => ({ label, value })),
  content_list,
  value: '0',
})

/** Returns options whose labels are also their stored values. */
const optionsOf = (...labels: string[]) => Object.fromEntries(labels.map((label) => [label, label]))

const fields: PetField[] = [
  { name: 'avatar', title: '头像', type: 'image' },
  { name: 'nickname', title: '昵称', type: 'string' },
  select('category', '宠物种类', optionsOf('猫', '狗', '兔子', '仓鼠', '鸟', '龟', '其他')),
  { name: 'variety', title: '品种', type: 'string' },
  select('sex', '性别', { 1: '母', 2: '公' }),
  { name: 'birth', title: '出生日期', type: 'date', value: '' },
  { name: 'bodyweight', title: '体重(kg)', type: 'string' },
  select('sterilize', '是否绝育', optionsOf('已绝育', '未绝育', '不清楚')),
  select('vaccine', '疫苗', optionsOf('已接种', '未接种', '不清楚')),
  select('temper', '性格', optionsOf('亲人', '胆小怕生', '活泼好动', '会咬人或抓人')),
  { name: 'petprofiles', title: '宠物简介', type: 'text' },
  { name: 'health', title: '健康状况和照顾提醒', type: 'text' },
]

const isPastDay = (text: string) =>
  // The user may be in a time zone where the day has already begun.
  isDay(text) && Date.parse(text) < Date.now() + DAY * 1000

/** Refuses an invalid value. Empty values are allowed here, since `petRules` decides which fields are required. */
function checkField({ title, type, content_list = {} }: PetField, value: string): string {
  if (!value) return value
  if (type === 'select' && !Object.hasOwn(content_list, value)) refuse(`请重新选择${title}`)
  if (type === 'date' && !isPastDay(value)) refuse(`请选择正确的${title}`)
  return value
}

/** Reads the changes to a pet, as far as `fields` describes them. */
function readChanges({ input, user }: Call, knownPet?: Pet) {
  const changes: Partial<PetRecord> = { avatar: knownPet?.avatar }
  const picture = input.text('avatar')
  if (picture && picture !== knownPet?.avatar) changes.avatar = ownPicture(user, picture)
  for (const field of fields) {
    const { name, title, type } = field
    if (type !== 'image' && input.has(name))
      changes[name] = checkField(field, input.text(name, DEFAULT_MAX_LETTERS, title))
  }
  const pet = { ...knownPet, ...changes, avatar: changes.avatar !== undefined }
  const { isOk, errmsg } = $validate.validate(pet, petRules)
  return isOk ? changes : refuse(errmsg)
}

/** Refuses all sources except pets. These endpoints are made for several kinds of records. */
const checkSource = (source: string) => source === PET_SOURCE || refuse('没有这类资料')

const petRecord = ({ user_id: _, deleted: __, ...record }: Pet): PetRecord => record

/** Returns a pet for other users. Only its owner and the sitters get to know its needs and its behaviour. */
const publicPet = ({ id, avatar, nickname, sex, birth, petprofiles, category, variety }: Pet): PetRecord => ({
  id,
  avatar,
  nickname,
  sex,
  birth,
  petprofiles,
  category,
  variety,
})

const ownPet = ({ input, user }: Call) => ownRecord(petsOf(user.id), input.number('id'), user, '这只宠物的资料已删除')

export const routes: Routes = {
  // Reads `user`, which refuses guests: they would fill in a form that they can't save.
  'GET /v1/rededa.templatefields/getfieldshtml': ({ input, user: _ }) => {
    checkSource(input.text('source'))
    return { fields }
  },

  'GET /v1/rededa.templateinfo/index': (call) => {
    const { input, visitor } = call
    checkSource(input.text('sources'))
    const owner = input.number('user_id') || call.user.id
    const rows = petsOf(owner).map(owner === visitor?.id ? petRecord : publicPet)
    return paged(rows, input, input.has('page') ? 10 : WHOLE_LIST)
  },

  'GET /v1/rededa.templateinfo/detail': (call) => {
    checkSource(call.input.text('sources'))
    return petRecord(ownPet(call))
  },

  'POST /v1/rededa.templateinfo/add': (call) => {
    checkSource(call.input.text('sources'))
    refuseFlood(call.user, 'pet')
    const record = readChanges(call) as Omit<PetRecord, 'id'> & { avatar: string }
    pets().push({ ...record, id: nextId(), user_id: call.user.id, deleted: 0 })
  },

  'POST /v1/rededa.templateinfo/edit': (call) => {
    checkSource(call.input.text('sources'))
    const pet = ownPet(call)
    Object.assign(pet, readChanges(call, pet))
  },

  'POST /v1/rededa.templateinfo/del': ({ input, user }) => {
    checkSource(input.text('sources'))
    const deleted = input.list('ids').map((id) => ownRecord(petsOf(user.id), Number(id), user))
    for (const pet of deleted) pet.deleted = 1
  },
}
