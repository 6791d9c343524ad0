import { computed, reactive } from 'vue'
import { registerUserData } from '@/common/session'
import { storage } from '@/platform/storage'

const KEY = 'vururada:drafts'

const drafts = reactive(new Map(Object.entries(storage.get<Record<string, string>>(KEY) ?? {})))
registerUserData({ end: () => drafts.clear() })

/** The unsent text of a chat. It survives closing the page and the app. */
export const useDraft = (chat: () => string) =>
  computed({
    get: () => drafts.get(chat()) ?? '',
    set(text) {
      if (text) drafts.set(chat(), text)
      else drafts.delete(chat())
      // Reads the storage again, since another window may have saved drafts of other chats.
      storage.setOfUser(KEY, { ...storage.get<Record<string, string>>(KEY), [chat()]: text || undefined })
    },
  })
