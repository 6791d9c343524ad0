import { reactive, watch } from 'vue'
import { getServiceModes } from '@/api/booking'
import { useFormErrors } from '@/composables/use-form-errors'
import { useLoad } from '@/composables/use-load'
import { isCard, URGENT_FEE } from '@/models/booking'
import { ANY_TIME, timeFault, visitTimes, type VisitTime } from '@/models/visit-times'
import { modal, toast } from '@/platform/ui'
import type { BookingDraft, BookingOpener, CalendarPick, VisitForm } from '@/types/booking'

export type Visits = ReturnType<typeof useVisitForm>

/** The form for the visits of a booking, with the checks for its service. */
export function useVisitForm(
  draft: BookingDraft,
  start: VisitForm,
  {
    hasAddress,
    isSitters = false,
    cart,
  }: {
    hasAddress: () => boolean
    /** A sitter's own service. It has no service modes and no added services. */
    isSitters?: boolean
    /** "add" puts the booking into the cart, "edit" changes it there. Otherwise it is ordered directly. */
    cart?: 'add' | 'edit'
  },
) {
  const form = reactive(start)
  const { errors, refuse } = useFormErrors((): Record<string, unknown> => ({
    ...form,
    ...Object.fromEntries(form.times.map((time, at) => [`time${at}`, time])),
    address: hasAddress(),
  }))
  /** The ways to carry out the service. Empty if there is only one. */
  const modes = useLoad(async () =>
    isCard(draft) || isSitters ? [] : [(await getServiceModes(draft.category)) ?? []].flat(),
  )

  /** Returns the total number of visits, which is also the highest quantity of an added service. */
  const visitCount = () => (draft.doorfrequencyNum || 1) * form.days

  // Synchronous: a later callback would clear the input that was restored after a reload.
  const syncFlush = { flush: 'sync' } as const
  watch(
    () => form.days,
    () => {
      form.added = form.added.map((service) => ({ ...service, number: Math.min(service.number, visitCount()) }))
      if (!form.dates) return
      form.dates = ''
      form.times = form.times.map(() => '')
      toast(cart ? '请重新选择日期' : '请重新选择上门日期')
    },
    syncFlush,
  )
  watch(
    () => form.hasHandover,
    () => {
      form.handoverDate = ''
      form.handoverTime = ''
    },
    syncFlush,
  )

  /** Returns the time, or '' if it isn't offered on the new days. */
  function timeIfOffered(dates: string, time: string): string {
    // The hours of "any time" depend on the day.
    return visitTimes(dates, 2).some(({ value }) => value === time) ? time : ''
  }

  async function explainChange(isUrgent: boolean, isDropped: boolean) {
    // Sitters' own services have no fee for bookings on the same day.
    if (isUrgent && !isSitters)
      await modal({ title: '提示', content: `含当天加急费用${URGENT_FEE}`, showCancel: false })
    if (isDropped) toast('请重新选择时间')
  }

  async function chooseDates({ istoday, list }: CalendarPick) {
    // An expired cart item is opened without its dates, but it had some.
    const isUrgent = istoday && (form.dates !== '' || cart === 'edit')
    const dates = list.map(({ date }) => date).join(',')
    form.dates = dates
    const times = form.times.map((time) => (isUrgent ? '' : timeIfOffered(dates, time)))
    const isDropped = times.some((time, at) => time !== form.times[at])
    form.times = times
    await explainChange(isUrgent, isDropped)
  }

  async function chooseHandoverDate({ istoday, date }: CalendarPick) {
    const isUrgent = istoday && form.handoverDate !== '' && !cart
    const time = isUrgent ? '' : timeIfOffered(date, form.handoverTime)
    const isDropped = time !== form.handoverTime
    form.handoverDate = date
    form.handoverTime = time
    await explainChange(isUrgent, isDropped)
  }

  /** Returns the times to choose from on these days. If there are none, shows why. */
  function offerTimes(days: 'dates' | 'handoverDate'): VisitTime[] {
    const fault = timeFault(form[days], 2)
    if (fault) refuse(days, fault)
    return fault ? [] : visitTimes(form[days], 2)
  }

  function chooseTime(visit: number, { label, value }: VisitTime) {
    const isTaken = form.times.some((time, at) => at !== visit && time === value)
    if (isTaken && label !== ANY_TIME) toast('不能选择同一时间段')
    else form.times = form.times.with(visit, value)
  }

  /** Returns whether the booking is complete. Shows the first missing entry. */
  function passes(): boolean {
    if (!isCard(draft)) {
      if (modes.state === 'failed') return refuse('mode', '服务方式加载失败，请点击重试')
      if (modes.data?.length && !form.mode) return refuse('mode', '请选择服务方式')
      if (!form.pets.length) return refuse('pets', '请选择宠物')
      if (draft.petpopulation === 1 && form.pets.length !== form.petnum) {
        return refuse('pets', `需要选择${form.petnum}只宠物`)
      }
    }
    if (!hasAddress()) return refuse('address', '请填写地址')
    if (isCard(draft)) return true
    if (!form.dates) return refuse('dates', cart === 'edit' ? '请核对上门日期' : '请填写服务时间')
    const missingTime = form.times.indexOf('')
    if (missingTime >= 0) return refuse(`time${missingTime}`, '请填写服务时间')
    if (!form.hasHandover) return true
    if (!form.handoverDate) return refuse('handoverDate', '请选择上门交接日期')
    return Boolean(form.handoverTime) || refuse('handoverTime', '请选择上门交接时段')
  }

  /** The input that would be lost with the form. Pets don't count, since a single pet is selected automatically. */
  const typed = () => ({ ...form, pets: undefined })
  const restore = (last: Partial<VisitForm>) => Object.assign(form, last)

  /** For the pages that edit a part of the booking. */
  const opener: Omit<BookingOpener, 'chooseCourier'> = {
    get remarks() {
      return form.remarks
    },
    get added() {
      return form.added.map(({ id, number }) => ({ id, num: number }))
    },
    servicesremark: (remarks) => (form.remarks = remarks),
    goodsadded: (chosen) => (form.added = chosen.filter(({ number }) => number > 0)),
    getservicemode: (mode) => (form.mode = mode),
  }

  return {
    draft,
    isSitters,
    form,
    errors,
    modes,
    visitCount,
    chooseDates,
    chooseHandoverDate,
    offerTimes,
    chooseTime,
    passes,
    typed,
    restore,
    opener,
  }
}
