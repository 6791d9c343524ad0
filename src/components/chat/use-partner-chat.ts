import { computed, watch } from 'vue'
import { getCourierHomepage } from '@/api/homepage'
import { getHolder } from '@/api/order'
import { unseen } from '@/common/request/failure'
import { followOrder } from '@/components/order/follow-order'
import { useLoad } from '@/composables/use-load'
import { hasWork } from '@/models/homepage'
import { usePage } from '@/platform/pages'
import { chatKinds } from '@/store/chat-kinds'
import { useChat } from '@/store/modules/chat'
import { useGetlocation } from '@/store/modules/getlocation'
import type { ChatBody } from '@/types/chat'
import type { PlaceReceiver } from '@/types/map'
import type { VideoReceiver } from '@/types/video'
import { useMessages, type Partner } from './use-messages'

interface ChatQuery {
  /** Id of an order, whose sitter is the partner. Without it, `service_id` is the partner's user id. */
  id: string
  service_id: string
  homepagetype: string
}

/** Loads the partner and the messages for a page with a chat between users. */
export function usePartnerChat(kind: 'user' | 'olderUser') {
  const { query, given, window, setTitle } = usePage<ChatQuery>()
  // Only the message list scrolls, not the page.
  window.disableScroll = true

  const { id: orderId, service_id = 0 } = query
  const { name = '', avatar = '', username = name } = given.partner ?? {}
  const addressedPartner = { id: orderId ? 0 : Number(service_id), name, avatar, username, isSitter: true }
  const partnerOf = (id: number, { nickname = '', avatar = '' } = {}, isSitter = true) => ({
    id,
    name: nickname,
    avatar,
    username: nickname,
    isSitter,
  })

  /** Returns the sitter of the order, or the user from the address, with the server's profile of that user. */
  async function findPartner(): Promise<typeof addressedPartner> {
    if (orderId) {
      const { user_id, user } = await getHolder(orderId)
      return partnerOf(user_id, user)
    }
    const user =
      addressedPartner.id && (await unseen(getCourierHomepage(addressedPartner.id, useGetlocation().position)))
    if (!user || !user.id) return addressedPartner
    // A carrier is shown by the name of the business, which the opening page provides, not by its owner's.
    return { ...partnerOf(addressedPartner.id, user, hasWork(user)), name: name || user.nickname }
  }

  const partnerLoad = useLoad(findPartner, { initial: addressedPartner.id ? addressedPartner : undefined })
  // A sitter may take the order while the user waits here, or while the connection is lost.
  followOrder(
    () => orderId,
    () => partnerLoad.data?.id === 0 && partnerLoad.reload(),
  )

  const chat = useChat()
  const partner = computed((): Partner & { username: string; isSitter: boolean } => {
    const { id, ...person } = partnerLoad.data ?? { ...addressedPartner, id: 0 }
    const remark = chat.list.find(({ user_id }) => user_id === id)?.sessionRemark?.name
    return { ...person, id, name: remark || person.name }
  })
  watch(partner, ({ name }) => name && setTitle(name), { immediate: true })

  const messages = useMessages(kind, partner, Number(orderId ?? 0))

  const opener: VideoReceiver & PlaceReceiver = {
    getfileInfo: messages.getfileInfo,
    sendPosition: ({ address, position }) => messages.send({ type: 'position', content: { address, position } }),
  }

  return {
    isOlder: chatKinds[kind].isOlder ?? false,
    partnerLoad,
    partner,
    /** The kind of the partner's home page, as `onHomePage` takes it. */
    homepagetype: computed(() => Number(query.homepagetype ?? partner.value.isSitter)),
    messages,
    opener,
    rename: (name: string) => partnerLoad.set({ ...partner.value, name }),
    sendText: (text: string) => messages.send({ type: 'text', content: { text } }),
    /** Shows how the partner was reminded. The card is neither sent nor stored. */
    addCard: (card: ChatBody) => messages.add({ ...messages.newRow(card), type: 0 }),
  }
}

export type PartnerChat = ReturnType<typeof usePartnerChat>
