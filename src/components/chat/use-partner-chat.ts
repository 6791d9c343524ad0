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
  /** Id of an order with whose sitter the user chats. Without one `service_id` is the partner. */
  id: string
  service_id: string
  homepagetype: string
}

/** All that a page for a chat with another user needs. */
export function usePartnerChat(kind: 'user' | 'olderUser') {
  const { query, given, window, setTitle } = usePage<ChatQuery>()
  // The messages scroll, and not the page.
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

  /** The server has the last word on who the partner is. */
  async function findPartner(): Promise<typeof addressedPartner> {
    if (orderId) {
      const { user_id, user } = await getHolder(orderId)
      return partnerOf(user_id, user)
    }
    const user =
      addressedPartner.id && (await unseen(getCourierHomepage(addressedPartner.id, useGetlocation().position)))
    if (!user || !user.id) return addressedPartner
    // A carrier goes by the name of the business, not by its owner's.
    return { ...partnerOf(addressedPartner.id, user, hasWork(user)), name: name || user.nickname }
  }

  const partnerLoad = useLoad(findPartner, { known: addressedPartner.id ? addressedPartner : undefined })
  // Somebody may take the order while the user waits here, or while the link to the server is down.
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
  watch(partner, ({ name }) => name && setTitle(name))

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
    say: (text: string) => messages.send({ type: 'text', content: { text } }),
    /** Shows how the partner was reminded. Nobody else sees it, and it isn't kept. */
    note: (card: ChatBody) => messages.add({ ...messages.write(card), type: 0 }),
  }
}

export type PartnerChat = ReturnType<typeof usePartnerChat>
