import { computed, watch } from 'vue'
import { getHolder } from '@/api/order'
import { useLoad } from '@/components/use-load'
import { usePage } from '@/platform/pages'
import { chatKinds } from '@/store/chat-kinds'
import type { ChatBody } from '@/types/chat'
import type { MapPickResult } from '@/types/map'
import { useMessages, type Partner } from './use-messages'

interface Query {
  /** Of an order, whose sitter the chat is with; without one `service_id` is the partner. */
  id: string
  service_id: string
  name: string
  avatar: string
  /** The partner's own name, where the user has given another one. */
  username: string
  homepagetype: string
}

/** What a page needs that is a chat with another user. */
export function usePartnerChat(kind: 'user' | 'olderUser') {
  const { query, window, setTitle } = usePage<Query>()
  // Only the messages scroll.
  window.disableScroll = true

  async function findPartner(): Promise<Partner & { username: string }> {
    const { id, service_id = 0, name = '', avatar = '', username = name } = query
    if (!id) return { id: Number(service_id), name, avatar, username }
    const { user_id, user } = await getHolder(id)
    const { nickname = '', avatar: face = '' } = user ?? {}
    return { id: user_id, name: nickname, avatar: face, username: nickname }
  }

  const found = useLoad(findPartner)
  const partner = computed(() => found.data ?? { id: 0, name: '', avatar: '', username: '' })
  watch(partner, ({ name }) => name && setTitle(name))

  const messages = useMessages(kind, partner, Number(query.id ?? 0))

  return {
    isOlder: chatKinds[kind].isOlder ?? false,
    found,
    partner,
    /** Of the partner's home page, as `onHomePage` takes it. */
    homepagetype: Number(query.homepagetype ?? 1),
    messages,
    /** For the pages that send a video or a place. */
    opener: {
      getfileInfo: messages.getfileInfo,
      sendPosition: ({ address, position }: MapPickResult) =>
        messages.send({ type: 'position', content: { address, position } }),
    },
    rename: (name: string) => found.set({ ...partner.value, name }),
    say: (text: string) => messages.send({ type: 'text', content: { text } }),
    /** Shows how the partner was reminded. Nobody else sees it, and it isn't kept. */
    note: (card: ChatBody) => messages.add({ ...messages.write(card), type: 0 }),
  }
}

export type PartnerChat = ReturnType<typeof usePartnerChat>
