import { defineStore } from 'pinia'
import { getSpeechKeys, getSpeechToken, recogniseAudio } from '@/api/speech'
import { events } from '@/common/events'

/** Converts recordings to text with the speech service. The platform's keys for it are kept in memory only. */
export const useBaiduAi = defineStore('baiduAi', {
  state: () => ({ access_key: '', client_secret: '', userToken: '' }),
  actions: {
    async getlist() {
      const [keys] = await getSpeechKeys()
      this.access_key = keys?.apikey ?? ''
      this.client_secret = keys?.secretkey ?? ''
      await this.getToken()
    },

    async getToken() {
      this.userToken = await getSpeechToken(this.access_key, this.client_secret)
    },

    /** Recognises raw PCM audio with 16 kHz. Emits the text as "vioceResult". */
    async soundReco(audio: Blob) {
      if (!this.userToken) await this.getToken()
      const text = await recogniseAudio(this.userToken, audio)
      if (text) events.emit('vioceResult', text)
    },
  },
})
