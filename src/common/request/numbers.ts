/**
 * What holds a number in every record. Amounts of money are texts, and so is all that people write; the pets of a
 * booking are a list.
 */
const families = /^(?!pet_id$)(is.+|.*(id|state|status|type|num|time|page|score|hidden|_pay|_display|_onoff))$/i
const others = new Set(
  (
    'grant surplus drawlimit purchase_limit default level gender platform app up like follow number count total comment praise stock days fake cleaningcare ' +
    'discount rate rec hot choose switch yearcard timecard category doorfrequency refunddoorfrequency handover morepet ' +
    'petpopulation petpopulationlimit stayService receive receiving immediately intervention autorefund cashback exam cancel ' +
    'certification realnameauthentication integral hudong score_describe score_logistics score_service result_code ' +
    'successfailure validity citycode servicereport usetools servicemode additionalservices verify verifyways categoryStyle treatreturnime user courier ' +
    'likes fans praised comments views s1 s2 s3 s4 s5 s6 s7 sn successions taskIsComplete lottery_consumes_points probability ' +
    'online canvas_width canvas_height thumbnail_width visible points registereddays tpetdivision fpetdivision'
  ).split(' '),
)

/** Gives numbers that the server has written as texts their own form again; those of a list go by its name. */
export function withNumbers<T>(value: T, name = ''): T {
  if (value instanceof Object) {
    for (const [key, part] of Object.entries(value))
      Object.assign(value, { [key]: withNumbers(part, Array.isArray(value) ? name : key) })
    return value
  }
  const isNumber = typeof value === 'string' && /^-?\d{1,15}(\.\d+)?$/.test(value)
  return isNumber && (families.test(name) || others.has(name)) ? (Number(value) as T) : value
}
