import { timetoage } from '@/common/time'
import type { ValidationRule } from '@/common/validate'
import type { PetField, PetRecord, PetValue } from '@/types/pet'
import { date } from '@/types/reader'

/** The store of the server's described records in which it keeps pets. */
export const PET_SOURCE = 'chongwudangan'

/** The facts about a pet that sitters and carriers need. */
export const petRules: ValidationRule[] = [
  { name: 'avatar', type: 'required', errmsg: '请上传头像' },
  { name: 'bodyweight', type: 'required', errmsg: '请填写宠物体重' },
  { name: 'variety', type: 'required', errmsg: '请填写宠物品种' },
]

export const isMale = ({ sex }: Pick<PetRecord, 'sex'>) => [0, 2].includes(Number(sex ?? 1))

/** Whether a date or a choice is empty. Some servers write 0 for none. */
export const isUnknown = (value?: PetValue | null) => !date.read(value)

/** A pet's age. Where it `mayBeLeftOut`, a date that was left empty says nothing. */
export function petAge({ birth }: Pick<PetRecord, 'birth'>, mayBeLeftOut = false): string {
  if (!isUnknown(birth)) return timetoage(birth)
  return mayBeLeftOut && birth !== undefined && birth !== null ? '' : '未知年龄'
}

/** Whether the pet has the breed and weight that carriers ask for. */
export const isMeasured = ({ variety, bodyweight }: Pick<PetRecord, 'variety' | 'bodyweight'>) =>
  Boolean(variety && bodyweight)

export const petMeasures = ({ variety, bodyweight }: Pick<PetRecord, 'variety' | 'bodyweight'>) =>
  `${variety || '请补全品种信息'}  ${bodyweight ? `${bodyweight}kg` : '请补全体重信息'}`

/** The text in the cell of a select or a date. */
export function choiceText({ type, contentArr, content_list, value }: PetField, chosenValue: PetValue = ''): string {
  const option = contentArr?.find((option) => String(option.value) === String(chosenValue))
  if (option) return option.label
  if (isUnknown(chosenValue)) return value && value !== '0' ? value : '请选择'
  return type === 'date' ? String(chosenValue) : (content_list?.[chosenValue] ?? '')
}
