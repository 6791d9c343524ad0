/*
 * Keeps one reactive form that the user, the loaded record and the address book all write to, and
 * flattens it into the request that is both validated and sent. The page's query decides at the
 * start which titles and rules apply and whether a stored application is loaded. Choosing an
 * address takes two steps: the tapped field is remembered before the address book opens, and the
 * answer is put into that field. Submitting checks the typed fields, waits for the pictures,
 * checks the rest and only then sends.
 */
import { computed, reactive, ref } from 'vue'
import { getWorkAddress } from '@/api/work-address'
import { getCarrierApplication, getVehicleModels, sendCarrierApplication } from '@/api/carrier'
import { parked } from '@/common/parked'
import { isRefused } from '@/common/request/failure'
import type { ValidationRule } from '@/common/validate'
import { useAction } from '@/composables/use-action'
import { useFormErrors } from '@/composables/use-form-errors'
import { useLoad } from '@/composables/use-load'
import { useUnsaved } from '@/composables/use-unsaved'
import { address, finishFlow, open, redirect, usePage, useSavedState } from '@/platform/pages'
import type { AddressRecord } from '@/types/address'

export type AddressField = 'addressid' | 'eaddressid'

const companyTitles = { name: '商家名称', addressid: '所在地区', eaddressid: '主营区域' }
const personTitles = { name: '姓名', addressid: '出发城市', eaddressid: '到达城市' }

/** Returns the address, or `undefined` if it was deleted, so that the user selects a new one. */
const findAddress = (id: number) =>
  getWorkAddress(id).catch((error: unknown) => {
    // Only a refusal by the server counts as a deleted address. Other errors, such as a lost
    // connection, are thrown again, so that the load fails instead of showing an empty field.
    if (isRefused(error)) return undefined
    throw error
  })

/** Manages the application form of a carrier: a new application, a correction, or a stored one to view. */
export function useCarrierForm() {
  const { query } = usePage<{ type: string; pagetype: 'add' | 'edit' | 'look'; editid: string }>()
  const isCompany = query.type === '1'
  const titles = isCompany ? companyTitles : personTitles

  const isLocked = ref(query.pagetype === 'look')
  const form = reactive({
    name: '',
    mobile: '',
    addressid: undefined as AddressRecord | undefined,
    eaddressid: undefined as AddressRecord | undefined,
    vehiclelicense: [] as string[],
    modelsid: undefined as number | undefined,
  })
  // Stays `undefined` for a new application. For a stored one, the load below fills it in, so that
  // sending it again refers to the same record.
  let id = query.pagetype === 'edit' ? Number(query.editid) : undefined
  const { errors, passes } = useFormErrors(() => form)
  const markSaved = useUnsaved(() => form)

  const applicationLoad = useLoad(async () => {
    if (!isLocked.value) return
    // A parked application is used without a request. The server is asked only if there is none.
    const record = parked.$transport ?? (await getCarrierApplication())
    if (!record) return
    // Both addresses are awaited before the first field is set, so a failure here leaves the form
    // as it was.
    const [addressid, eaddressid] = await Promise.all([record.addressid, record.eaddressid].map(findAddress))
    id = record.id
    form.name = record.name
    form.mobile = record.mobile
    // Splitting an empty string gives `['']`, which would count as one picture. The filter makes
    // it an empty list.
    form.vehiclelicense = record.vehiclelicense.split(',').filter(Boolean)
    form.modelsid = record.modelsid
    form.addressid = addressid
    form.eaddressid = eaddressid
    // Must come after the last field is set, so that the loaded values count as the saved state.
    markSaved()
  })

  const models = useLoad(getVehicleModels)
  const model = computed(() => models.data?.find((vehicleModel) => vehicleModel.id === form.modelsid))

  const tappedField = ref<AddressField>()
  useSavedState('tapped', tappedField)

  function pickAddress(field: AddressField) {
    tappedField.value = field
    open(address('/pages/user/address/transport_address', { type: field, pages: 'registe' }))
  }

  /** The address book calls this with the selected address. */
  function changeaddress(picked: AddressRecord) {
    // Without a tapped field there is nowhere to put the address, and it is ignored.
    if (tappedField.value) form[tappedField.value] = picked
  }

  /** The rules are checked in two groups, in the order of the page. Between them, the form waits for the uploads. */
  const carrierRules: ValidationRule[] = [
    { name: 'name', type: 'required', errmsg: `请填写${titles.name}` },
    { name: 'mobile', type: 'required', errmsg: '请填写联系电话' },
    { name: 'mobile', type: 'phone', errmsg: '手机号格式错误,请重新输入！' },
    { name: 'addressid', type: 'required', errmsg: `请填写${titles.addressid}` },
    { name: 'eaddressid', type: 'required', errmsg: `请填写${titles.eaddressid}` },
  ]
  // A company has no vehicle model: it gets no rule for one, and the request leaves the field out.
  const vehicleRules: ValidationRule[] = [
    { name: 'vehiclelicense', type: 'required', errmsg: '请上传行驶证' },
    ...(isCompany ? [] : [{ name: 'modelsid', type: 'required', errmsg: '请填写车型' } as const]),
  ]

  // The rules check these values, not the form. A name of spaces is trimmed to '' and so is
  // missing, and an address counts by its id.
  const application = () => ({
    id,
    name: form.name.trim(),
    mobile: form.mobile,
    addressid: form.addressid?.id,
    eaddressid: form.eaddressid?.id,
    vehiclelicense: form.vehiclelicense.join(','),
    ...(!isCompany && { modelsid: form.modelsid }),
  })

  /** `arePicturesStored` waits for uploads under way. */
  const [submit, isSending] = useAction(async (arePicturesStored: () => Promise<boolean>) => {
    if (!passes(carrierRules, application())) return
    // The request is built anew after the wait, because the uploads may have added pictures to the
    // form since the first check.
    if (!(await arePicturesStored()) || !passes(vehicleRules, application())) return
    await sendCarrierApplication(application())
    // Reached only if sending succeeded. A copy left here would be shown instead of the new
    // application the next time.
    parked.$transport = undefined
    finishFlow('pages/user/check/')
    redirect('/pages/user/check/examine')
  })

  return {
    isCompany,
    titles,
    form,
    errors,
    isLocked,
    isSending,
    applicationLoad,
    models,
    model,
    pickAddress,
    changeaddress,
    submit,
  }
}
