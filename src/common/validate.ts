/** Validates the input of forms. */

const patterns = {
  number: /^-?(0|[1-9]\d*)(\.\d+)?$/,
  int: /^-?[1-9]\d*$/,
  phone: /^1\d{10}$/,
  email: /^\w+([-+.']\w+)*@\w+(-\w+)*\.\w+([-.]\w+)*$/,
  pwd: /^.{6,16}$/u,
  inviteCode: /^[a-zA-Z0-9]{6,16}$/,
  wxNum: /^[a-zA-Z][-_a-zA-Z0-9]{5,}$/,
}
type Pattern = keyof typeof patterns

const matches = (pattern: Pattern) => (value: unknown) => patterns[pattern].test(String(value ?? ''))

type FormValues = Record<string, unknown>

export interface ValidationRule {
  name: string
  type: 'equals' | 'eq' | 'range' | 'lengthRange' | 'regex' | 'required' | Exclude<Pattern, 'wxNum'>
  required?: boolean
  errmsg?: string
  /** The field that an "equals" is compared with. */
  eqName?: string
  min?: number
  max?: number
  regex?: RegExp | string
}

const isWithin = (size: number, { min, max }: ValidationRule) => !(min && size < min) && !(max && size > max)

function passesRule(values: FormValues, rule: ValidationRule): boolean {
  const value = values[rule.name]
  if (!value) return rule.type !== 'required' && !rule.required
  switch (rule.type) {
    case 'equals':
    case 'eq':
      return value === values[rule.eqName ?? '']
    case 'range':
      return $validate.isNumber(value) && isWithin(Number(value), rule)
    case 'lengthRange':
      return isWithin([...String(value)].length, rule)
    case 'regex':
      return !rule.regex || new RegExp(rule.regex).test(String(value))
    default:
      return !(rule.type in patterns) || matches(rule.type as Pattern)(value)
  }
}

/** A rule of `check`: the check for a field, and the message if it fails. */
interface CheckRule {
  name: string
  checkType: 'notnull' | 'phoneno' | Pattern
  errorMsg: string
}

function passesCheck(value: unknown, { checkType }: CheckRule): boolean {
  if (checkType === 'notnull') return value !== undefined && value !== null && String(value).trim() !== ''
  return matches(checkType === 'phoneno' ? 'phone' : checkType)(value)
}

export const $validate = {
  isNumber: matches('number'),
  isInt: matches('int'),
  isPhone: matches('phone'),
  isEmail: matches('email'),
  isPwd: matches('pwd'),
  isInviteCode: matches('inviteCode'),
  isWxNum: matches('wxNum'),

  /** Returns the message and the field of the first rule that fails, or success. An empty optional field passes. */
  validate(values: FormValues, rules: readonly ValidationRule[]): { isOk: boolean; errmsg: string; name?: string } {
    const failed = rules.find((rule) => rule.name && rule.type && !passesRule(values, rule))
    if (!failed) return { isOk: true, errmsg: '' }
    return { isOk: false, errmsg: failed.errmsg || '请正确输入所有数据', name: failed.name }
  },

  /** The message of the last `check`. Empty if it passed. */
  error: '',

  check(values: FormValues, rules: readonly CheckRule[]): boolean {
    const failed = rules.find((rule) => !passesCheck(values[rule.name], rule))
    $validate.error = failed?.errorMsg ?? ''
    return !failed
  },
}
