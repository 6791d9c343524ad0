import { computed, shallowRef } from 'vue'
import { getTransportPartner } from '@/api/partner'
import { unseen } from '@/common/request/failure'
import { parked } from '@/common/parked'
import { $vururada } from '@/helpers/vururada'
import { useUser } from '@/store/modules/user'
import { JobStatus } from '@/types/jobs'
import type { TransportPartner } from '@/types/partner'

const { toCourier, isauthentication } = $vururada

const partnerStates: Record<JobStatus, string> = { 0: '已注册', 1: '已拒绝', 2: '审核中' }

/** Entries for people who want to work for the platform. They open the sitters' app. */
export function useOutsideEntries() {
  const user = useUser()
  const transport = shallowRef<TransportPartner>()
  const partnerState = computed(() => transport.value && partnerStates[transport.value.status])

  async function loadPartner() {
    if (!user.isLogin) return
    transport.value = (await unseen(getTransportPartner())) ?? transport.value
  }

  function toSitterWork() {
    if (isauthentication('jiedan')) void toCourier('/pages/user/pet/professional')
  }

  function toTransportWork() {
    if (!isauthentication('shangjia')) return
    const record = transport.value
    if (!record) return void toCourier('/pages/user/check/index', { type: 'add' })
    if (record.status === JobStatus.Registered) {
      parked.$transport = record
      const type = record.modelsid ? 0 : 1
      return void toCourier('/pages/user/check/apply', { type, pagetype: 'look', isshare: 0 })
    }
    if (record.status === JobStatus.Rejected)
      return void toCourier('/pages/user/check/index', { type: 'edit', id: record.id })
    if (record.status === JobStatus.InReview) void toCourier('/pages/notice/wx-notice')
  }

  return { loadPartner, partnerState, toSitterWork, toTransportWork }
}
