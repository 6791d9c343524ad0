import { timetoage } from '@/common/time'
import type { ValidationRule } from '@/common/validate'
import type { PetField, PetRecord, PetValue } from '@/types/pet'
import { date } from '@/types/reader'

/** The server's name of the form template for pets. */
export const PET_SOURCE = 'chongwudangan'

/** The fields of a pet that sitters and carriers require. */
export const petRules: ValidationRule[] = [
  { name: 'avatar', type: 'required', errmsg: '请上传头像' },
  { name: 'bodyweight', type: 'required', errmsg: '请填写宠物体重' },
  { name: 'variety', type: 'required', errmsg: '请填写宠物品种' },
]

export const isMale = ({ sex }: Pick<PetRecord, 'sex'>) => [0, 2].includes(Number(sex ?? 1))

/** Returns whether a date or a choice is empty. Some servers send 0 for none. */
export const isUnknown = (value?: PetValue | null) => !date.read(value)

/** Returns a pet's age. With `mayBeLeftOut`, the text is empty if the owner hasn't filled in the date. */
export function petAge({ birth }: Pick<PetRecord, 'birth'>, mayBeLeftOut = false): string {
  if (!isUnknown(birth)) return timetoage(birth)
  return mayBeLeftOut && birth !== undefined && birth !== null ? '' : '未知年龄'
}

/** Returns whether the pet has a breed and weight, which carriers require. */
export const isMeasured = ({ variety, bodyweight }: Pick<PetRecord, 'variety' | 'bodyweight'>) =>
  Boolean(variety && bodyweight)

export const petMeasures = ({ variety, bodyweight }: Pick<PetRecord, 'variety' | 'bodyweight'>) =>
  `${variety || '请补全品种信息'}  ${bodyweight ? `${bodyweight}kg` : '请补全体重信息'}`

/** Returns the text for the value of a select or date field. */
export function choiceText({ type, contentArr, content_list, value }: PetField, chosenValue: PetValue = ''): string {
  const option = contentArr?.find((option) => String(option.value) === String(chosenValue))
  if (option) return option.label
  if (isUnknown(chosenValue)) return value && value !== '0' ? value : '请选择'
  return type === 'date' ? String(chosenValue) : (content_list?.[chosenValue] ?? '')
}
