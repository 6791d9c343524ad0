import { computed } from 'vue'
import { useFormErrors } from '@/composables/use-form-errors'
import { useUploads } from '@/composables/use-uploads'
import { address, open, usePage } from '@/platform/pages'
import { modal } from '@/platform/ui'
import type { IdCardCapture } from '@/types/identity'

/**
 * What a capture page exposes to the confirmation page above it. In an address, the card's data would stay in the
 * browser's history.
 */
export interface IdCardSource {
  idCard: () => IdCardCapture | undefined
}

/** Where the user goes after the verification. The values are passed on unchanged. */
export interface ReturnTarget {
  type: string
  route: string
  params: string
}

export type CardSide = 'front' | 'back'

export const sideNames = { front: '人像面', back: '国徽面' }

const useSide = (side: CardSide) => useUploads({ title: sideNames[side], limit: () => 1 })

/** Manages the pictures of both sides of the user's identity card, and opens the confirmation page with them. */
export function useIdCard(loadCardInfo: () => Promise<Pick<IdCardCapture, 'frontinfo' | 'backinfo'>>) {
  const { type, route, params } = usePage<ReturnTarget>().query
  const sides = { front: useSide('front'), back: useSide('back') }
  const isComplete = computed(() => Object.values(sides).every(({ items }) => items.value.length > 0))
  const { errors, refuse } = useFormErrors(() => ({ front: sides.front.items.value, back: sides.back.items.value }))
  /**
   * Never stored, because it contains the user's name and card number: after a reload the user photographs the card
   * again.
   */
  let idCard: IdCardCapture | undefined

  async function confirm() {
    if (!isComplete.value) return refuse(sides.front.items.value.length ? 'back' : 'front', '请上传身份证图片')
    if (!(await sides.front.settled()) || !(await sides.back.settled())) return
    if (!(await modal({ title: '提示', content: '将前往人脸识别', confirmText: '确认前往', cancelText: '取消' })))
      return
    const [idcardfront, idcardback] = [sides.front.urls.value[0], sides.back.urls.value[0]]
    if (!idcardfront || !idcardback) return
    idCard = { ...(await loadCardInfo()), idcardfront, idcardback }
    open(address('/pages/user/authentication/realname/confirm', { type, route, params }))
  }

  return { sides, errors, isComplete, confirm, idCard: () => idCard }
}
