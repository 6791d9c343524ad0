import { computed, reactive } from 'vue'
import { registerUserData } from '@/common/session'
import { storage } from '@/platform/storage'

const KEY = 'vururada:drafts'

const drafts = reactive(new Map(Object.entries(storage.get<Record<string, string>>(KEY) ?? {})))
registerUserData({ end: () => drafts.clear() })

/** What is typed in a chat and not sent yet. It outlives the page of the chat, and the app. */
export const useDraft = (chat: () => string) =>
  computed({
    get: () => drafts.get(chat()) ?? '',
    set(text) {
      if (text) drafts.set(chat(), text)
      else drafts.delete(chat())
      // Another window may have drafts of other chats.
      storage.setOfUser(KEY, { ...storage.get<Record<string, string>>(KEY), [chat()]: text || undefined })
    },
  })
