import type { ValidationRule } from '@/common/validate'
import type { AddressRecord } from '@/types/address'

const required = (name: string, title: string): ValidationRule => ({ name, type: 'required', errmsg: `请输入${title}` })

/** The required fields of a demand, in the order of the form. */
export const demandRules: ValidationRule[] = [
  required('specific', '具体需求'),
  required('dates', '预约上门日期'),
  required('time', '预约上门时段'),
  required('address', '预约地址'),
  required('price', '赏金'),
]

export const placeText = ({ formatted_address, address, address_name }: AddressRecord) =>
  `${formatted_address}${address}${address_name}`
