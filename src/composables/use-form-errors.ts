import { shallowReactive, watch } from 'vue'
import { RequestFailure } from '@/common/request/failure'
import { $validate, type ValidationRule } from '@/common/validate'
import { toast } from '@/platform/ui'

/** The error of a field. An object, so that watchers also notice a repeated error with the same text. */
export interface FieldError {
  text: string
}

/**
 * Shows the errors of a form in a toast and at the field: `<form-field :error="errors.name">` scrolls it into view and
 * focuses it. `values` returns the fields by name. An error disappears when its field changes.
 */
export function useFormErrors<Values extends object>(values: () => Values) {
  type Field = keyof Values

  const errors = shallowReactive({}) as Partial<Record<Field, FieldError>>
  const clear = (fields = Object.keys(errors) as Field[]) => fields.forEach((field) => delete errors[field])

  watch(
    () => ({ ...values() }),
    (now, before) => clear((Object.keys(now) as Field[]).filter((field) => now[field] !== before[field])),
    // A later watcher would also remove an error that is set right after the change.
    { flush: 'sync' },
  )

  /** Shows an error. Returns false, so that a check can return the result. */
  function refuse(field: Field, text: string): false {
    clear()
    errors[field] = { text }
    toast(text)
    return false
  }

  /** Returns whether the fields pass these rules, and shows the first error. */
  function passes(rules: readonly ValidationRule[], checked: object = values()): boolean {
    const { isOk, errmsg, name } = $validate.validate({ ...checked }, rules)
    if (!isOk) return refuse(name as Field, errmsg)
    clear()
    return true
  }

  /**
   * Returns a `catch` handler for a call that is about one field. It shows the server's refusal at the field and
   * returns false. Other failures are thrown again.
   */
  const showRefusalAt = (field: Field) => (failure: unknown) => {
    if (!(failure instanceof RequestFailure) || failure.data?.code !== 0) throw failure
    return refuse(field, failure.message)
  }

  return { errors, refuse, passes, showRefusalAt }
}
