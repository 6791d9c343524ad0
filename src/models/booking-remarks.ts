import { ServiceRemarks, type RemarkOptions } from '@/types/booking'
import { OrderState, type ServiceOrder } from '@/types/order'

/** The id of the option "其他", for which the user writes something. */
export const OTHER = 9

/** The names of the remarks that are numbers, or texts. */
type Remark<Kind> = {
  [Name in keyof ServiceRemarks]-?: ServiceRemarks[Name] extends Kind | undefined ? Name : never
}[keyof ServiceRemarks]

export interface RemarkSection {
  /** The name of its options in the server's answer. */
  name: keyof RemarkOptions
  title: string
  /** The remarks that hold the chosen option, and what belongs to it. */
  choice: Remark<number>
  other?: { field: Remark<string>; title: string }
  amount?: { field: Remark<string>; title: string }
  pictures?: Remark<string>
  /** Asks for door codes and where the key lies as well. */
  hasDetails?: boolean
}

const handover: RemarkSection = {
  name: 'keyhandover',
  title: '期望的钥匙交接方式',
  choice: 'keyhandovertype',
  other: { field: 'otherkeyhandover', title: '其他钥匙交接方式' },
}

/** The remarks of an order are changed on two pages: the keys on one, all others on the other. */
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

/** The remarks of an order can be changed until the sitter is at the door, its keys also while one is looked for. */
export const takesNotes = ({ state }: Pick<ServiceOrder, 'state'>, ofKeys = false) =>
  state <= OrderState.OnTheWay || (ofKeys && (state === OrderState.Assigned || state === OrderState.WaitingForSitter))

/** How the keys of an order come and go: "其他" says less than the user's own words for it. */
export const keyWays = (order: ServiceOrder) => ({
  handover: (order.keyhandovertype === OTHER && order.otherkeyhandover?.trim()) || order.keyhandovertypetxt,
  giveBack: (order.keyreturntype === OTHER && order.otherkeyreturn?.trim()) || order.keyreturntypetxt,
})

/** The sections of a new booking, whose remarks stand on one page. */
export const remarkSections: RemarkSection[] = [{ ...handover, hasDetails: true }, ...noteSections.slice(1)]

/** The remarks as they are filled in: a choice is missing as long as the user hasn't touched it. */
export type RemarksForm = Omit<Required<ServiceRemarks>, RemarkSection['choice']> &
  Partial<Pick<ServiceRemarks, RemarkSection['choice']>>

/** The form for these remarks. Other fields of a booking or an order are left out. */
export function remarksForm(remarks: Partial<ServiceRemarks> = {}): RemarksForm {
  const form: Partial<ServiceRemarks> = ServiceRemarks.read(remarks) ?? ServiceRemarks.none()
  for (const { choice, other } of remarkSections) {
    form[choice] = remarks[choice]
    if (other) form[other.field] ??= ''
  }
  return form as RemarksForm
}

/** An untouched section stands at its first option. */
export const chosenOption = (form: RemarksForm, { name, choice }: RemarkSection, options: RemarkOptions): number =>
  form[choice] ?? options[name][0]?.id ?? -1

/** The remarks as the booking takes them: the words of a choice go along only where it is "其他". */
export function finishedRemarks(form: RemarksForm, options: RemarkOptions): ServiceRemarks {
  const remarks: Partial<ServiceRemarks> = { ...form }
  for (const section of remarkSections) {
    remarks[section.choice] = chosenOption(form, section, options)
    if (section.other && remarks[section.choice] !== OTHER) delete remarks[section.other.field]
  }
  return remarks as ServiceRemarks
}
