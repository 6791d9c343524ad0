import { computed, reactive, ref, shallowRef } from 'vue'
import { getWorkAddresses } from '@/api/work-address'
import { sendJobApplication } from '@/api/jobs'
import { events } from '@/common/events'
import { unseen } from '@/common/request/failure'
import { useAction } from '@/composables/use-action'
import { useDelay } from '@/composables/use-delay'
import { useFormErrors } from '@/composables/use-form-errors'
import { useUnsaved } from '@/composables/use-unsaved'
import { examPaper, jobTitles, PASSING_SCORE } from '@/models/jobs'
import { address, finishFlow, onShow, open, relaunch, topPage, usePage, useSavedState } from '@/platform/pages'
import { modal, toast } from '@/platform/ui'
import { useGetlocation } from '@/store/modules/getlocation'
import type { AddressOpener, AddressRecord } from '@/types/address'
import type { ScoreReceiver, StoredJobApplication } from '@/types/jobs'

/**
 * Manages the application form for a job. If the job requires an exam, the form opens it, and the application is sent
 * with its result. Otherwise the application is sent at once, and `sentPage` opens.
 */
export function useJobApplication(sentPage: string) {
  const { path, query, setTitle } = usePage<{ type: string; isexam: string }>()
  const jobid = Number(query.type)
  const hasExam = query.isexam === '1'
  if (jobTitles[jobid]) setTitle(jobTitles[jobid])

  const form = reactive({
    intro: '',
    Pro_qualification: [] as string[],
    album: [] as string[],
    isAgreed: false,
  })
  const servicearea = shallowRef<AddressRecord>()
  /** The stored application that the user is correcting, with its exam score. */
  const storedApplication = shallowRef<Partial<StoredJobApplication>>({ exam: 0 })
  /** The score of a new exam. It is kept if sending the application fails. */
  const newScore = ref<number>()
  useSavedState('servicearea', servicearea)
  useSavedState('stored', storedApplication)
  useSavedState('newScore', newScore)
  const score = computed(() => newScore.value ?? storedApplication.value.exam)
  const isSent = ref(false)
  const { errors, refuse } = useFormErrors(() => ({ ...form, servicearea: servicearea.value }))
  const later = useDelay()

  /** Whether the user has chosen the address. */
  const isPicked = ref(false)
  useSavedState('isPicked', isPicked)
  let wasOffered = false

  /** Settles once the user's stored address has been loaded. */
  let addressOffer: Promise<void> | undefined
  onShow(() => void (addressOffer = offerAddress()))

  async function offerAddress() {
    if (isPicked.value) return
    // After a failed request, the field stays as it is.
    const response = await unseen(getWorkAddresses())
    if (!response) return
    const [found] = response
    if (isPicked.value) return
    if (found) servicearea.value = found
    else if (!servicearea.value && !wasOffered && topPage.value?.path === path) pickAddress()
  }

  function pickAddress() {
    wasOffered = true
    open(address('/pages/user/address/transport_address', { type: 'servicearea', pages: 'registe' }))
  }

  function getaddress(picked: AddressRecord) {
    isPicked.value = true
    servicearea.value = picked
  }

  const needsExam = () => hasExam && score.value !== undefined && score.value < PASSING_SCORE

  async function isComplete(): Promise<boolean> {
    await addressOffer
    if (!servicearea.value?.id) return refuse('servicearea', '请选择服务地址')
    if (!form.intro.trim()) return refuse('intro', '请填写个人简介')
    if (form.isAgreed) return true
    form.isAgreed = (await modal({ content: '请阅读并勾选《个人服务协议》' })) === true
    return false
  }

  /** `arePicturesStored` waits for uploads under way. */
  const [submit, isSending] = useAction(async (arePicturesStored: () => Promise<boolean>) => {
    if (!(await isComplete()) || !(await arePicturesStored())) return
    if (needsExam()) return void open(address('/pages/questionnaire/index/answer', { id: examPaper(jobid), type: 1 }))
    await send()
    later(() => relaunch(sentPage), 1000)
  })

  async function send() {
    const response = await sendJobApplication({
      id: storedApplication.value.id,
      cityid: useGetlocation().sitecity.cid ?? '',
      address: servicearea.value?.id ?? '',
      jobid,
      intro: form.intro.trim(),
      Pro_qualification: form.Pro_qualification.join(','),
      album: form.album.join(','),
      exam: newScore.value,
    })
    isSent.value = true
    finishFlow('pages/user/pet/professional_')
    toast(response.msg, 3000)
    return response
  }

  /** The exam's result page calls this with the score. If sending fails, the user needn't repeat the exam. */
  async function questionSubmit(exam: number) {
    newScore.value = exam
    events.emit('questionResult', await send())
  }

  const opener: ScoreReceiver & Pick<AddressOpener, 'getaddress' | 'changeaddress'> = {
    questionSubmit,
    getaddress,
    changeaddress: getaddress,
  }

  useUnsaved(() => form)

  return {
    jobid,
    hasExam,
    form,
    errors,
    servicearea,
    storedApplication,
    score,
    isSending,
    isSent,
    pickAddress,
    submit,
    opener,
  }
}
