import { defineStore } from 'pinia'
import { remindThroughWechat } from '@/api/chat'
import { wechatReminder, type ReminderChat } from '@/models/chat-reminder'
import { toast } from '@/platform/ui'

export const useWxnotice = defineStore('wxnotice', {
  actions: {
    /** Reminds a silent chat partner through WeChat. It has been sent once this resolves. */
    async get(chat: ReminderChat) {
      await remindThroughWechat(wechatReminder(chat))
      toast('已提醒')
    },
  },
})
