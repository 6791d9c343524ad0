/*
 * Joins the visits of an order with the sitter's proposed times, keeps the user's ticks, and sends
 * them as an acceptance or a refusal. The proposals and the overall status are computed from the
 * loaded visits, so a reload updates both. Ticks are kept apart from them by proposal id and
 * survive a reload. Both responses end in send, which reports to onAnswer only after the request
 * has succeeded.
 */
import { computed, ref } from 'vue'
import { answerProposals, getAllVisits, getProposals, type ProposalAnswer } from '@/api/visit'
import { useAction } from '@/composables/use-action'
import { useLoad } from '@/composables/use-load'
import { useSavedState } from '@/platform/pages'
import { modal, toast } from '@/platform/ui'
import { IMMEDIATE_VISIT, ProposalStatus, type ScheduleNegotiation, type ServiceScheduleEntry } from '@/types/visit'

/** A visit with the times that its sitter proposes instead. */
export interface ProposedVisit extends ServiceScheduleEntry {
  negotiation?: ScheduleNegotiation
}

const AT_ONCE = 'immediately'
/** The time that is sent if the sitter comes at once. */
const ALL_DAY = '08:00-20:00'

export const timeText = (time: string) => (time === AT_ONCE ? '已协商立即上门' : time)
export const isOpen = ({ negotiation }: ProposedVisit) => negotiation?.status === ProposalStatus.Open

/** Loads the times that a sitter proposes for the visits of an order, and sends the user's response. */
export function useProposals(order_id: string, onAnswer: (status: ProposalStatus) => void) {
  async function load(): Promise<ProposedVisit[]> {
    const [rows, { data: proposals }] = await Promise.all([getAllVisits(order_id), getProposals(order_id)])
    if (!proposals.length) return []
    // The last proposal in the answer wins: if proposals 4 and 9 both belong to visit 2, in that
    // order, the visit gets 9. A visit without one stays in the list with an undefined
    // negotiation.
    return rows.map((visit) => ({
      ...visit,
      negotiation: proposals.findLast(({ servicechedule_id }) => servicechedule_id === visit.id),
    }))
  }
  // The user may have responded in another window.
  const visits = useLoad(load, { onShow: true })
  const proposals = computed(() => visits.data?.flatMap(({ negotiation }) => negotiation ?? []) ?? [])
  /** `Open` while the sitter waits for a response, and then the user's last response. */
  const status = computed(() => (visits.data?.some(isOpen) ? ProposalStatus.Open : proposals.value.at(-1)?.status))

  /** The selected times, by the id of the proposal. */
  const tickedTimes = ref<Record<number, string>>({})
  useSavedState('ticked', tickedTimes)

  function tick({ id, servicedate }: ScheduleNegotiation, time: string) {
    // One time can't serve two visits on the same date. If proposal 8 holds 10:00 and the user
    // ticks 10:00 for proposal 7 of that date, a toast appears and the tick of 7 is cleared, even
    // if it was another time. Ticking a proposal's own time again also clears it.
    const isTaken = proposals.value.some(
      (other) => other.id !== id && other.servicedate === servicedate && tickedTimes.value[other.id] === time,
    )
    if (isTaken) toast(`${servicedate}已选择${timeText(time)}，请重新选择`)
    tickedTimes.value = { ...tickedTimes.value, [id]: isTaken || tickedTimes.value[id] === time ? '' : time }
  }

  const isAnswered = ref(false)
  async function send(status: ProposalStatus, answers: ProposalAnswer[]) {
    try {
      await answerProposals(order_id, status, answers)
    } catch (failure) {
      // Shows the current state after a failed request; the rethrow keeps the code below from
      // marking the proposals as answered.
      void visits.reload()
      throw failure
    }
    isAnswered.value = true
    toast(status === ProposalStatus.Accepted ? '已修改' : '操作成功')
    onAnswer(status)
  }

  const [accept, isAccepting] = useAction(async () => {
    if (!(await modal({ title: '提示', content: '是否修改上门服务时间？' }))) return
    // Goes through the loaded proposals, so a saved tick whose proposal is gone isn't sent. A
    // cleared tick is an empty string and counts as none.
    const chosenProposals = proposals.value.filter(({ id }) => tickedTimes.value[id])
    if (!chosenProposals.length) return toast('请选择要修改的时间')
    // Only proposals with a falsy status count as left out; one with another status and no tick
    // doesn't bring up the second question.
    const isPartial = proposals.value.some(({ id, status }) => !status && !tickedTimes.value[id])
    if (isPartial && !(await modal({ title: '提示', content: '部分日期未修改，是否只修改已选日期' }))) return
    const answers = chosenProposals.map(({ id, servicedate }): ProposalAnswer => {
      const time = tickedTimes.value[id]!
      return time === AT_ONCE
        ? { id, servicedate, confirmdoortime: ALL_DAY, immediately: 1 }
        : { id, servicedate, confirmdoortime: time, immediately: 0 }
    })
    await send(ProposalStatus.Accepted, answers)
  })

  const [refuse, isRefusing] = useAction(async () => {
    const content = '不修改上门服务时间，请联系伴宠师取消订单，系统将为您重新派单'
    if (!(await modal({ title: '提示', content }))) return
    // A refusal covers the proposal of each visit, whatever is ticked, and sends no time.
    const answers = proposals.value.map(({ id, servicedate, immediately }): ProposalAnswer => ({
      id,
      servicedate,
      confirmdoortime: '',
      immediately: immediately === IMMEDIATE_VISIT ? 2 : 0,
    }))
    await send(ProposalStatus.Refused, answers)
  })

  return { visits, status, tickedTimes, tick, accept, isAccepting, refuse, isRefusing, isAnswered }
}
