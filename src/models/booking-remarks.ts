import { ServiceRemarks, type RemarkOptions } from '@/types/booking'
import { OrderState, type ServiceOrder } from '@/types/order'

/** Id of the option "其他" (other), which has a text field. */
export const OTHER_OPTION = 9

/** The names of all remarks of a type, number or string. */
type Remark<Kind> = {
  [Name in keyof ServiceRemarks]-?: ServiceRemarks[Name] extends Kind | undefined ? Name : never
}[keyof ServiceRemarks]

export interface RemarkSection {
  /** The name of the section's options in the response. */
  name: keyof RemarkOptions
  title: string
  /** The field for the chosen option, followed by optional fields for the section's other inputs. */
  choice: Remark<number>
  other?: { field: Remark<string>; title: string }
  amount?: { field: Remark<string>; title: string }
  pictures?: Remark<string>
  /** The section has a field for door codes and the place of the key. */
  hasDetails?: boolean
}

const handover: RemarkSection = {
  name: 'keyhandover',
  title: '期望的钥匙交接方式',
  choice: 'keyhandovertype',
  other: { field: 'otherkeyhandover', title: '其他钥匙交接方式' },
}

/** An order's remarks are edited on two pages, one for the keys and one for everything else. */
export const keySections: RemarkSection[] = [{ ...handover, title: '钥匙交接方式', hasDetails: true }]
export const noteSections: RemarkSection[] = [
  handover,
  {
    name: 'keyreturn',
    title: '期望的钥匙归还方式',
    choice: 'keyreturntype',
    other: { field: 'otherkeyreturn', title: '其他钥匙归还方式' },
  },
  {
    name: 'pettype',
    title: '宠物粮位置',
    choice: 'pettype',
    amount: { field: 'petfeeding', title: '宠物粮喂食量' },
    pictures: 'petthumb',
  },
  {
    name: 'watertype',
    title: '饮用水位置',
    choice: 'watertype',
    amount: { field: 'waterfeeding', title: '饮用水用量' },
    pictures: 'waterthumb',
  },
]

/**
 * Returns whether the remarks of an order can be changed: until the sitter arrives. The key details can also be changed
 * while the platform looks for a sitter.
 */
export const areNotesEditable = ({ state }: Pick<ServiceOrder, 'state'>, ofKeys = false) =>
  state <= OrderState.OnTheWay || (ofKeys && (state === OrderState.Assigned || state === OrderState.WaitingForSitter))

/** Returns how the keys are handed over and returned. The user's own text replaces "其他". */
export const keyTexts = (order: ServiceOrder) => ({
  handover: (order.keyhandovertype === OTHER_OPTION && order.otherkeyhandover?.trim()) || order.keyhandovertypetxt,
  giveBack: (order.keyreturntype === OTHER_OPTION && order.otherkeyreturn?.trim()) || order.keyreturntypetxt,
})

/** The sections for a new booking, which has all remarks on one page. */
export const remarkSections: RemarkSection[] = [{ ...handover, hasDetails: true }, ...noteSections.slice(1)]

/** The remarks while the user edits them. A choice is missing until the user has changed it. */
export type RemarksForm = Omit<Required<ServiceRemarks>, RemarkSection['choice']> &
  Partial<Pick<ServiceRemarks, RemarkSection['choice']>>

/** Returns the form for these remarks. Other fields of the booking or order are dropped. */
export function remarksForm(remarks: Partial<ServiceRemarks> = {}): RemarksForm {
  const form: Partial<ServiceRemarks> = ServiceRemarks.read(remarks) ?? ServiceRemarks.none()
  for (const { choice, other } of remarkSections) {
    form[choice] = remarks[choice]
    if (other) form[other.field] ??= ''
  }
  return form as RemarksForm
}

/** Returns the chosen option of a section, or its first option if the user hasn't chosen one. */
export const chosenOption = (form: RemarksForm, { name, choice }: RemarkSection, options: RemarkOptions): number =>
  form[choice] ?? options[name][0]?.id ?? -1

/** Returns the remarks for the request. The user's own text for a choice is only included for "其他". */
export function completedRemarks(form: RemarksForm, options: RemarkOptions): ServiceRemarks {
  const remarks: Partial<ServiceRemarks> = { ...form }
  for (const section of remarkSections) {
    remarks[section.choice] = chosenOption(form, section, options)
    if (section.other && remarks[section.choice] !== OTHER_OPTION) delete remarks[section.other.field]
  }
  return remarks as ServiceRemarks
}
