import { defineStore } from 'pinia'
import { getSpeechKeys, getSpeechToken, hearSpeech } from '@/api/speech'
import { events } from '@/common/events'

/** Turns recordings into text through the speech service. Its keys come from the platform and stay in memory. */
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

    /** Tells the text of raw PCM audio, 16 kHz, as "vioceResult". */
    async soundReco(audio: Blob) {
      if (!this.userToken) await this.getToken()
      const text = await hearSpeech(this.userToken, audio)
      if (text) events.emit('vioceResult', text)
    },
  },
})
