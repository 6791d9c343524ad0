/*
 * Collects the details of a pet transport and publishes them as an order. The form holds the pets
 * and options, while the route keeps both addresses and shares the start with the appointment.
 * Other pages hand their selections back through the returned opener, which joins the form's
 * callbacks with those of the route. Publishing passes through the checks one after another, and
 * stops at the first that fails or if the page has been closed meanwhile.
 */
import { reactive, toRef } from 'vue'
import { getBasketSizes, publishTransport } from '@/api/transport-hall'
import { useAppointment } from '@/components/booking/use-appointment'
import { useAction } from '@/composables/use-action'
import { useFormErrors } from '@/composables/use-form-errors'
import { useLoad } from '@/composables/use-load'
import { useUnsaved } from '@/composables/use-unsaved'
import { sendOrder } from '@/helpers/cashier'
import { chosenValue, emptyRequest, requiredFields, transportOrder } from '@/models/transport-request'
import { address, finishPages, open, relaunch, stack, topPage, useSavedState } from '@/platform/pages'
import { toast } from '@/platform/ui'
import { useGetlocation } from '@/store/modules/getlocation'
import type { BookingDraft } from '@/types/booking'
import type { TransportFormField, TransportRequestOpener } from '@/types/transport-hall'
import { useRoute } from './use-route'

/**
 * Supplied by the caller and awaited by `publish`, which goes no further if either returns false.
 */
interface Checks {
  /** Whether the user agrees to the terms. */
  agreed: () => Promise<boolean>
  /** Waits for the uploads. Returns false if one of them has failed. */
  picturesSettled: () => Promise<boolean>
}

/** Manages the form for a transport request, and publishes it. */
export function useRequestForm(draft: BookingDraft, petnum: number, { agreed, picturesSettled }: Checks) {
  // A function, so that each use reads the city that is selected at that time.
  const cityid = () => useGetlocation().sitecity.cid ?? ''
  const route = useRoute()
  const form = reactive(emptyRequest(petnum))
  // The addresses live in the route, but are added here so that errors for `start` and `end` are
  // handled along with those of the form's own fields.
  const { errors, refuse } = useFormErrors(() => ({ ...form, start: route.start.value, end: route.end.value }))
  // Pets don't count as input, because a single pet is selected automatically.
  useUnsaved(
    () => ({ ...form, pets: undefined }),
    ({ pets: _, ...typed }) => Object.assign(form, typed),
  )
  // The pets are left out above and are kept separately here. `toRef` ties the saved value to the
  // form, so a write to either reaches both.
  useSavedState('pets', toRef(form, 'pets'))

  const appointment = useAppointment(
    () => ({
      goods_id: draft.goods_id,
      sku_id: draft.sku_id || '',
      number: draft.number || 1,
      petnum: form.petnum,
      cityid: cityid(),
    }),
    { address: route.start, choose: route.chooseStart },
  )
  const basketSizes = useLoad(getBasketSizes)

  /** Opens a page that selects options for the form, with the current values. */
  function choose(page: 'transport_way' | 'transport_added') {
    // The three date and time fields go along to both pages. Empty ones are passed as -1, so a
    // chosen value arrives unchanged and '' arrives as -1.
    const { departuredate, servicedate, doortime } = form
    const transportFields = Object.entries({ departuredate, servicedate, doortime }).map(
      ([name, value]): TransportFormField => ({
        name,
        currentValue: value || -1,
      }),
    )
    const data = (page === 'transport_way' ? form.shippingway : form.addedservices_id) || -1
    open(address(`/pages/petservices/servicesorder/${page}`, { data }), { transportFields })
  }

  // The callbacks through which the option pages write their result into this form.
  const opener: TransportRequestOpener = {
    changeShippingway(ids) {
      form.shippingway = ids
    },
    changeAddedservices({ ids, details }) {
      form.addedservices_id = ids
      // Both values are taken from the details of the new selection, so they replace those of the
      // previous one.
      form.servicedate = chosenValue('servicedate', details)
      form.doortime = chosenValue('doortime', details)
    },
  }

  function isFilled(): boolean {
    if (!form.pets.length) return refuse('pets', '请选择宠物')
    // The number of pets is a separate field, so it can differ from the selection: two pets with
    // `petnum` 3 are refused.
    if (form.pets.length !== form.petnum) return refuse('pets', '宠物数量和所选宠物数量不一致！')
    // Only an empty string counts as missing, so a value of 0 would pass. The order of
    // `requiredFields` decides which error appears first.
    for (const [name, title] of requiredFields) if (form[name] === '') return refuse(name, `请填写${title}`)
    return true
  }

  function hasRoute(): boolean {
    if (!route.start.value) return refuse('start', '请填写地址')
    // `refuse` supplies the false result here, after the start has been checked.
    return Boolean(route.end.value) || refuse('end', '请填写地址')
  }

  const [publish, isPublishing] = useAction(async () => {
    const page = topPage.value!
    // The order matters to the user: missing fields are reported before the terms come up, and
    // missing addresses only after agreement. The uploads are awaited last, when nothing else is
    // in the way.
    if (!isFilled() || !(await agreed()) || !hasRoute() || !(await picturesSettled())) return
    // Don't publish the form if the user has left it in the meantime.
    if (!stack.value.includes(page)) return
    // The page may lie under another one by now, as only leaving the stack stops the publishing.
    // `hasRoute` has made sure that both addresses exist, which the `!` below relies on.
    const order = transportOrder(form, {
      goods_id: draft.goods_id,
      startingpoint: route.start.value!.id!,
      endpoint: route.end.value!.id!,
      cityid: cityid(),
    })
    // The response is turned into true, so that success doesn't depend on its content. A falsy
    // result leaves the form open.
    const isSent = await sendOrder(page, () => publishTransport(order).then(() => true))
    if (!isSent) return
    // Compared before the page is finished, because that can change which page is on top. A user
    // who has moved on to another page gets only the toast and isn't taken to the success page.
    const isStillHere = topPage.value === page
    finishPages([page])
    toast('操作成功')
    if (isStillHere) relaunch('/pages/page/success', { done: 'transport' })
  })

  return {
    form,
    errors,
    route,
    appointment,
    basketSizes,
    choose,
    publish,
    isPublishing,
    opener: { ...opener, ...route.opener },
  }
}
