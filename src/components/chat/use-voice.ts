import { onUnmounted, ref } from 'vue'
import { onHide } from '@/platform/pages'
import { audioPlayer, type AudioPlayer } from '@/platform/audio-player'
import { toast } from '@/platform/ui'
import type { ChatRow } from '@/types/chat'

/** Plays the voice messages of a chat, one at a time. A tap on the playing message stops it. */
export function useVoice() {
  const playingId = ref<number>()
  let player: AudioPlayer | undefined

  function stop() {
    player?.destroy()
    player = undefined
    playingId.value = undefined
  }

  function play({ id, message }: ChatRow) {
    const isPlaying = playingId.value === id
    stop()
    if (isPlaying || message.type !== 'voice') return
    playingId.value = id
    player = audioPlayer(message.content.url, {
      onEnded: stop,
      onError() {
        stop()
        toast('语音播放失败，请稍后重试')
      },
    })
    void player.play()
  }

  onHide(stop)
  onUnmounted(stop)
  return { playingId, play }
}
