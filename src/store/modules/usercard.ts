import { defineStore } from 'pinia'
import { getAnnualCards, getCardSummary, getCountCards, getServiceCredits, getYearCard } from '@/api/cards'
import { getCityLevel } from '@/api/location'
import { events } from '@/common/events'
import { AnnualCardSummary, type AnnualCard, type CountCard, type ServiceCredit } from '@/types/cards'
import { registerUserData, withinSession } from '@/common/session'
import { useUser } from './user'

interface UsercardState {
  /** Level of the service city for the booking's address. Cards are only valid in cities of their own level. */
  currentcity_level: number
  yearcardObj: Partial<AnnualCard>
  /** Whether the annual card was loaded. */
  isKnown: boolean
  /** The cards of the type that was loaded last. */
  numcardlist: (CountCard | AnnualCard)[]
  /** The count cards for a booking. */
  categorylist: CountCard[]
  tobeusedlist: ServiceCredit[]
  clubcardInfo: AnnualCardSummary
}

let newestAddress: number | '' | undefined

/** The user's annual card, count cards and unused service credits. */
export const useUsercard = defineStore('usercard', {
  state: (): UsercardState => ({
    currentcity_level: 1,
    yearcardObj: {},
    isKnown: false,
    numcardlist: [],
    categorylist: [],
    tobeusedlist: [],
    clubcardInfo: AnnualCardSummary.none(),
  }),
  getters: { isyearcard: (state) => Boolean(state.yearcardObj.id) },
  actions: {
    async getyearcard(options?: { isQuiet: boolean }) {
      this.yearcardObj = await withinSession(getYearCard(options))
      this.isKnown = true
    },

    /** Loads the annual card (0) or the count cards (1). */
    async getusercard(type: 0 | 1, options?: { isQuiet: boolean }) {
      this.numcardlist = type
        ? await withinSession(getCountCards(options))
        : await withinSession(getAnnualCards(options))
    },

    async getUserCardInfo() {
      if (useUser().isLogin) this.clubcardInfo = (await withinSession(getCardSummary())).yearcard
    },

    /** Loads the service credits, then emits "updateData". */
    async getusedInfo() {
      if (!useUser().isLogin) return
      this.tobeusedlist = await withinSession(getServiceCredits())
      events.emit('updateData')
    },

    /** Loads the city level of the booking's address, then the count cards. */
    async getkejcrmsitecity({ address_id }: { address_id: number | '' }, options?: { isQuiet: boolean }) {
      newestAddress = address_id
      if (address_id) {
        const { level } = await getCityLevel({ address_id }, options)
        if (newestAddress !== address_id) return
        this.currentcity_level = level
      }
      await this.getusernumcard(options)
    },

    async getusernumcard(options?: { isQuiet: boolean }) {
      this.categorylist = await withinSession(getCountCards(options))
    },
  },
})

registerUserData({ end: () => useUsercard().$reset() })
