import { shallowReactive, watch } from 'vue'
import { RequestFailure } from '@/common/request/failure'
import { $validate, type ValidationRule } from '@/common/validate'
import { toast } from '@/platform/ui'

/** What is wrong with a field. An object, so that the same words count as new when they are told again. */
export interface FieldError {
  text: string
}

/**
 * Shows what is wrong with a form in a toast and at the field: `<form-field :error="errors.name">` scrolls it into
 * view and focuses it. `values` returns the fields by name; an error goes when its field changes.
 */
export function useFormErrors<Values extends object>(values: () => Values) {
  type Field = keyof Values

  const errors = shallowReactive({}) as Partial<Record<Field, FieldError>>
  const forget = (fields = Object.keys(errors) as Field[]) => fields.forEach((field) => delete errors[field])

  watch(
    () => ({ ...values() }),
    (now, before) => forget((Object.keys(now) as Field[]).filter((field) => now[field] !== before[field])),
    // An error may follow in the same step.
    { flush: 'sync' },
  )

  /** Answers false, for the check that has found the fault. */
  function refuse(field: Field, text: string): false {
    forget()
    errors[field] = { text }
    toast(text)
    return false
  }

  /** Whether the fields keep these rules. The first one that is broken is told. */
  function passes(rules: readonly ValidationRule[], checked: object = values()): boolean {
    const { isOk, errmsg, name } = $validate.validate({ ...checked }, rules)
    if (!isOk) return refuse(name as Field, errmsg)
    forget()
    return true
  }

  /** Catches the refusal of a call that is about one field, and answers false. Any other failure goes its usual way. */
  const blame = (field: Field) => (failure: unknown) => {
    if (!(failure instanceof RequestFailure) || failure.data?.code !== 0) throw failure
    return refuse(field, failure.message)
  }

  return { errors, refuse, passes, blame }
}
