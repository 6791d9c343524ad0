/*
 * Sends a WeChat reminder built from the chat, and confirms it with a toast only after the request
 * has succeeded.
 */
import { defineStore } from 'pinia'
import { remindThroughWechat } from '@/api/chat'
import { wechatReminder, type ReminderChat } from '@/models/chat-reminder'
import { toast } from '@/platform/ui'

export const useWxnotice = defineStore('wxnotice', {
  actions: {
    /** Reminds a partner who doesn't answer through WeChat. */
    async get(chat: ReminderChat) {
      await remindThroughWechat(wechatReminder(chat))
      toast('已提醒')
    },
  },
})
