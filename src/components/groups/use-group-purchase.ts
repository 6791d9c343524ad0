import { shallowReactive, watch } from 'vue'
import { checkPurchaseLimit, getStock } from '@/api/groups'
import { showFailure } from '@/common/request/failure'
import { hasToken, openLogin } from '@/common/session'
import { groupPrice, joinableTeam } from '@/models/groups'
import { findSku, isComplete, isOffered, noChoice, withItem, type Choice } from '@/models/specification'
import { redirect, trackTopPage, useSavedState } from '@/platform/pages'
import { toast } from '@/platform/ui'
import type { GroupGoods, GroupOrderDraft, GroupSku, GroupType, LadderTier, OpenTeam } from '@/types/groups'

interface Chosen {
  /** The chosen item of each group, or '' if none is chosen. */
  choice: Choice
  number: number
  /** The size of a new team. */
  tier?: LadderTier
  /** The team to join. */
  team?: OpenTeam
  /** Alone or in a team; `undefined` until the user has chosen. */
  type?: GroupType
  isChoosing: boolean
}

export interface GroupPurchase extends Chosen {
  /** The variant that matches the choice. */
  readonly sku: GroupSku | undefined
  /** Number of pieces in stock; `undefined` while it isn't known. */
  stock?: number
  /** Price of one piece in a team; `undefined` before a variant is chosen. */
  readonly price: string | undefined
  choose: (group: number, name: string) => void
  chooseTier: (tier: LadderTier) => void
  setNumber: (number: number) => void
  /** Opens the panel to choose a variant, for one type of purchase or for both. */
  start: (type?: GroupType, team?: OpenTeam) => void
  /** Continues to the checkout. */
  buy: (type: GroupType) => Promise<void>
}

/** The purchase of shop goods up to their checkout, alone or in a team. */
export function useGroupPurchase(goods: GroupGoods): GroupPurchase {
  const { id, groups } = goods
  const ownTeam = joinableTeam(goods)

  const purchase: GroupPurchase = shallowReactive({
    choice: noChoice(goods),
    number: 1,
    tier: undefined,
    team: ownTeam,
    type: undefined,
    isChoosing: false,
    stock: undefined,
    get sku() {
      return findSku(goods, purchase.choice)
    },
    get price() {
      const { sku, team, tier } = purchase
      // The team that the user joins already determines the price.
      const ladderTier = team ? groups.ladder.find((row) => row.id === team.ladder_id) : tier
      const item = sku ?? (goods.spu.length ? undefined : goods)
      return item && groupPrice(item, 'group', ladderTier)
    },
    choose(group, name) {
      if (!isOffered(goods, purchase.choice, group, name)) return
      purchase.choice = withItem(purchase.choice, group, purchase.choice[group] === name ? '' : name)
      purchase.number = 1
    },
    chooseTier: (tier) => (purchase.tier = tier),
    setNumber(number) {
      const { stock } = purchase
      if (!stock) return
      if (number > stock) toast(`数量不能超过库存 ${stock} 件`)
      purchase.number = Math.min(number, stock)
    },
    start(type, team = purchase.team) {
      Object.assign(purchase, { type, team, isChoosing: true })
    },
    async buy(type) {
      const { choice, number, team, tier, sku } = purchase
      if (!isComplete(choice)) return toast('请选择完成规格')
      if (type === 'group' && goods.is_ladder === 1 && !team && !tier) return toast('请选择阶梯拼团人数')
      purchase.type = type
      // The panel stays open, so that the user can continue after the login.
      if (!hasToken()) return void openLogin()
      purchase.isChoosing = false
      const isOnTop = trackTopPage()
      if (type === 'group' && goods.purchase_limit) await checkPurchaseLimit(id)
      const draft: GroupOrderDraft = {
        goods_id: id,
        number,
        sku_id: sku?.id,
        groups_id: team?.id ?? 0,
        ladder_id: (team ? team.ladder_id : tier?.id) || null,
        type,
      }
      if (isOnTop()) redirect('/pages/apps/groups/order/confirm?order_type=groups', { groupDrafts: [draft] })
    },
  })

  const keptChoice = {
    get value(): Chosen {
      const { choice, number, tier, team, type, isChoosing } = purchase
      return { choice, number, tier, team, type, isChoosing }
    },
    /** Restores the choice from before a reload, as far as it is still available. */
    set value({ choice, team, ...rest }: Chosen) {
      const isKnown = choice.length === goods.spu.length
      if (!isKnown || choice.some((name, group) => name && !isOffered(goods, choice, group, name))) return
      const openTeam = groups.list.find((row) => row.id === team?.id)
      Object.assign(purchase, { ...rest, choice, team: openTeam ?? ownTeam })
    },
  }
  useSavedState('choice', keptChoice)

  async function loadStock(sku_id?: number) {
    purchase.stock = undefined
    if (!sku_id) return
    try {
      const stock = await getStock(sku_id)
      if (purchase.sku?.id === sku_id) purchase.stock = stock
    } catch (error) {
      void showFailure(error)
    }
  }
  watch(() => purchase.sku?.id, loadStock, { immediate: true })
  return purchase
}
