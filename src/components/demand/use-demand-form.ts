/*
 * Holds the state of a demand and leads it from the pickers to the payment. A chosen category
 * decides which services are loaded, and the dates decide which times are offered. Categories and
 * services share one picker, whose `choose` callback writes the choice back to the form. `publish`
 * checks the form, waits for uploads and only then builds the request for the cashier.
 */
import { reactive, ref, shallowRef, toRef } from 'vue'
import { getCategoryNames, getServices } from '@/api/catalogue'
import { addDemand } from '@/api/demand'
import { unseen } from '@/common/request/failure'
import { useSavedAddress } from '@/components/address/use-saved-address'
import { useAction } from '@/composables/use-action'
import { useFormErrors } from '@/composables/use-form-errors'
import { useUnsaved } from '@/composables/use-unsaved'
import { placeOrder } from '@/helpers/cashier'
import { demandRules, placeText } from '@/models/demand'
import { timeFault, visitTimes, type VisitTime } from '@/models/visit-times'
import { recogniseSpeech } from '@/platform/speech'
import { loading, toast } from '@/platform/ui'
import { useGetlocation } from '@/store/modules/getlocation'
import type { AddressRecord } from '@/types/address'
import type { CalendarPick } from '@/types/booking'
import type { ServiceCategory, ServiceGoodsRow } from '@/types/catalogue'
import type { NeedOrderRequest } from '@/types/demand'
import { OrderType } from '@/types/order'
import { useVoiceNote } from './use-voice-note'

/** The categories that can't be demanded: cards, and additions to an order. */
const NOT_DEMANDED = [19, 27]

/** A list that the user picks from. */
interface Picker {
  title: string
  list: { label: string }[]
  /**
   * The position in `list`, or -1 if nothing is chosen or the earlier choice is no longer offered.
   */
  chosen: number
  choose: (position: number) => void
}

/**
 * Starts to load a list, and returns a function that waits for it. Only that function throws if loading has failed.
 * After a failure or an empty list, its next call sends a new request.
 */
function preload<Row>(ask: () => Promise<Row[]>): () => Promise<Row[]> {
  let promise: Promise<Row[]> | undefined
  async function load() {
    // Stays empty if `ask` throws, so that `finally` treats a failure like an empty list and
    // forgets the promise.
    let rows: Row[] = []
    try {
      return (rows = await ask())
    } finally {
      if (!rows.length) promise = undefined
    }
  }
  // Calls during a running request share its promise, and so do later calls once rows have
  // arrived.
  const get = () => (promise ??= load())
  // Starts the request early. A failure at this point must not surface, since the user hasn't
  // asked for the list yet.
  void unseen(get())
  return get
}

/**
 * The form of a demand, up to the payment. `picturesSettled` waits for running uploads, and resolves to `false` if one
 * has failed.
 */
export function useDemandForm(picturesSettled: () => Promise<boolean>) {
  const form = reactive({
    category: undefined as Pick<ServiceCategory, 'id' | 'name'> | undefined,
    service: undefined as ServiceGoodsRow | undefined,
    specific: '',
    pictures: [] as string[],
    /** Joined by ",". */
    dates: '',
    time: undefined as VisitTime | undefined,
    address: undefined as AddressRecord | undefined,
    price: '',
  })
  const voice = useVoiceNote()
  const { errors, refuse, passes } = useFormErrors(() => form)
  useUnsaved(
    () => ({ form, voice: voice.uploads.urls.value, seconds: voice.note.value && voice.duration.value }),
    (last) => {
      // Copies into the existing object, because the rules, the address and the returned form all
      // refer to it. Replacing it would cut those ties.
      Object.assign(form, last.form)
      voice.uploads.replace(last.voice)
      voice.duration.value = last.seconds ?? 0
    },
  )
  useSavedAddress(toRef(form, 'address'))

  const picker = shallowRef<Picker>()
  const isPicking = ref(false)
  const isPickingDates = ref(false)
  const isPickingTime = ref(false)
  const times = shallowRef<VisitTime[]>([])

  function pick(from: Picker) {
    // Opening an empty picker would leave the user without a choice. As `preload` forgets empty
    // results, the next tap asks again.
    if (!from.list.length) return toast(`暂时没有可选的${from.title}，请稍后重试`)
    picker.value = from
    isPicking.value = true
  }

  const cityid = useGetlocation().sitecity.cid ?? ''
  const categories = preload(() => getCategoryNames(cityid, { without: NOT_DEMANDED }))
  const servicesOf = ({ id: category }: Pick<ServiceCategory, 'id'>) =>
    preload(async () => (await getServices({ cityid, category, rec: 0 })).data)
  // Has to come after the draft and address are set up: a category that is restored by then gets
  // its services here. Otherwise `services` stays undefined until a category is chosen.
  let services = form.category && servicesOf(form.category)

  const [pickCategory] = useAction(async () => {
    // `loading()` runs at once to show the indicator, and the function it returns hides it after
    // success or failure alike.
    const rows = await categories().finally(loading())
    pick({
      title: '分类',
      list: rows.map(({ name }) => ({ label: name })),
      chosen: rows.findIndex(({ id }) => id === form.category?.id),
      // The position refers to the rows of this very call, so a later reload can't shift the
      // choice.
      choose: (at) => chooseCategory(rows[at]!),
    })
  })

  // Choosing the same category again keeps the service. Another category clears it, because a
  // service belongs to the list of its category.
  function chooseCategory(category: Pick<ServiceCategory, 'id' | 'name'>) {
    if (category.id === form.category?.id) return
    form.category = category
    form.service = undefined
    services = servicesOf(category)
  }

  const [pickService] = useAction(async () => {
    if (!services) return refuse('category', '请先选择分类')
    const rows = await services().finally(loading())
    pick({
      title: '服务',
      list: rows.map(({ title }) => ({ label: title })),
      chosen: rows.findIndex(({ id }) => id === form.service?.id),
      choose: (at) => (form.service = rows[at]),
    })
  })

  function chooseDates({ list }: CalendarPick) {
    form.dates = list.map(({ date }) => date).join(',')
    // Times depend on the dates, so an earlier choice may no longer be available. It is cleared
    // then, or the request would carry a time that isn't offered.
    const isOffered = visitTimes(form.dates, 1).some(({ value }) => value === form.time?.value)
    if (!form.time || isOffered) return
    form.time = undefined
    toast('该日期没有原来的时段，请重新选择')
  }

  function pickTime() {
    const fault = timeFault(form.dates, 1)
    if (fault) return void refuse('dates', fault)
    // Computed on each opening rather than once, so the list fits the dates chosen at that moment.
    times.value = visitTimes(form.dates, 1)
    isPickingTime.value = true
  }

  const [dictate] = useAction(async () => {
    const spokenText = await recogniseSpeech()
    // The await is kept apart from `+=`. In a single statement the old text would be read before
    // the wait, and anything typed while speaking would be lost.
    form.specific += spokenText
  })

  // Built at the moment of sending, because the addresses of pictures and voice are known only
  // after their uploads.
  const request = (): NeedOrderRequest => ({
    pet: form.category?.id,
    service_items: form.service?.id,
    specific: form.specific,
    need_describe: form.pictures.join(','),
    visiting_date: form.dates,
    time_quantum: form.time?.value,
    address: form.address && placeText(form.address),
    addressid: form.address?.id,
    price: form.price,
    ...(voice.note.value && { voice: voice.note.value.url }),
  })

  // Returns `undefined` when something is missing or refused, and marks the field at fault where
  // there is one. The quick checks come first, so nobody waits for uploads only to learn that a
  // field is empty.
  async function buildDemand() {
    const minPrice = form.service?.needlimitprice
    // Written as a negation so that a missing price, which becomes `NaN`, is refused too. That
    // also covers the case of no service, and the error goes to whichever of the two is still to
    // be chosen.
    if (!(Number(minPrice) > 0)) return void refuse(form.category ? 'service' : 'category', '请选择分类、服务')
    if (!passes(demandRules)) return undefined
    // Compared as numbers: with a minimum of 50, a price of 9 is refused, while as texts "9" would
    // count as larger than "50".
    if (Number(form.price) < Number(minPrice)) return void refuse('price', `该服务赏金不能低于${minPrice}元`)
    if (!(await picturesSettled()) || !(await voice.uploads.settled())) return undefined
    return request()
  }

  const [publish, isPublishing] = useAction(() =>
    placeOrder({ prepare: buildDemand, send: addDemand, query: { ordertype: OrderType.Demand } }),
  )

  return {
    form,
    voice,
    errors,
    picker,
    isPicking,
    isPickingDates,
    isPickingTime,
    times,
    pickCategory,
    pickService,
    chooseDates,
    pickTime,
    dictate,
    publish,
    isPublishing,
  }
}
