import { computed, reactive } from 'vue'
import { belongsToUser } from '@/common/session'

const drafts = reactive(new Map<string, string>())
belongsToUser({ end: () => drafts.clear() })

/** What is typed in a chat and not sent yet. It outlives the page of the chat. */
export const useDraft = (chat: () => string) =>
  computed({
    get: () => drafts.get(chat()) ?? '',
    set: (text) => void drafts.set(chat(), text),
  })
