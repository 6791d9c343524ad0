/*
 * Takes a user from the user centre into sitter or transport work. The carrier application is
 * loaded on demand into one shared ref, and both the status label and the target of the transport
 * entry follow from it. The click handlers never request it themselves, so loadCarrierApplication
 * has to finish before toTransportWork can tell an applicant from a newcomer, who gets the form
 * for a new application.
 */
import { computed, shallowRef } from 'vue'
import { getCarrierApplication } from '@/api/carrier'
import { unseen } from '@/common/request/failure'
import { parked } from '@/common/parked'
import { $vururada } from '@/helpers/vururada'
import { useUser } from '@/store/modules/user'
import { JobStatus } from '@/types/jobs'
import type { CarrierApplication } from '@/types/carrier'

const { toCourier, isauthentication } = $vururada

const carrierStates: Record<JobStatus, string> = { 0: '已注册', 1: '已拒绝', 2: '审核中' }

/** Entries for people who want to work for the platform. They open the sitters' app. */
export function useOutsideEntries() {
  const user = useUser()
  const transport = shallowRef<CarrierApplication>()
  // Tests the record and not its status, because status 0 is falsy but still has the label 已注册.
  const carrierState = computed(() => transport.value && carrierStates[transport.value.status])

  async function loadCarrierApplication() {
    if (!user.isLogin) return
    // A null or undefined answer keeps the application that was loaded before.
    transport.value = (await unseen(getCarrierApplication())) ?? transport.value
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

  return { loadCarrierApplication, carrierState, toSitterWork, toTransportWork }
}
