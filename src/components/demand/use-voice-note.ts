/*
 * Keeps one voice note of a form in step with a microphone recording and its upload. toggle starts
 * a recording or ends the running one; ending it hands the file to uploads, whose first item is
 * the note that play, confirm and discard work on. While recording is set, confirm and cancel
 * refuse to close the panel. The ticker and the player live outside the reactive state, so they
 * have to be stopped by hand, also when the scope ends.
 */
import { computed, onScopeDispose, ref, shallowRef } from 'vue'
import { useAction } from '@/composables/use-action'
import { useUploads } from '@/composables/use-uploads'
import { recordAudio, type Recording } from '@/platform/recorder'
import { audioPlayer, type AudioPlayer } from '@/platform/audio-player'
import { toast } from '@/platform/ui'

const MOST_SECONDS = 60

/** Records, plays, uploads and removes the voice note of a form. */
export function useVoiceNote() {
  const uploads = useUploads({ kind: '语音', limit: () => 1 })
  const isOpen = ref(false)
  const recording = shallowRef<Recording>()
  /** The seconds of the running recording, and of the finished voice note. */
  const recordedSeconds = ref(0)
  const duration = ref(0)
  const note = computed(() => uploads.items.value[0])
  let ticker: ReturnType<typeof setInterval> | undefined
  let player: AudioPlayer | undefined

  function stopPlaying() {
    player?.destroy()
    player = undefined
  }

  function discard() {
    stopPlaying()
    if (note.value) uploads.remove(note.value)
  }

  function resetRecording() {
    clearInterval(ticker)
    recordedSeconds.value = 0
    recording.value = undefined
  }

  async function startRecording() {
    discard()
    const newRecording = await recordAudio({ maxSeconds: MOST_SECONDS })
    // The panel may have closed during the wait for the recorder; without this check the
    // microphone would go on recording with nothing to stop it.
    if (!isOpen.value) return newRecording.cancel()
    recording.value = newRecording
    ticker = setInterval(() => {
      recordedSeconds.value = Math.floor(newRecording.seconds)
      // The recorder stops by itself at this limit.
      if (newRecording.seconds >= MOST_SECONDS) void finishRecording()
    }, 250)
  }

  async function finishRecording() {
    const ended = recording.value
    // Clears the state before the wait below, so a tap that coincides with the time limit finds no
    // recording and returns instead of stopping it twice.
    resetRecording()
    if (!ended) return
    const { file, duration: seconds } = await ended.stop()
    duration.value = Math.floor(seconds)
    uploads.send([file])
  }

  const [toggle] = useAction(() => (recording.value ? finishRecording() : startRecording()))
  const [recordAgain] = useAction(() => {
    // Cancels instead of stopping, so the abandoned take is never passed to uploads.
    recording.value?.cancel()
    resetRecording()
    return startRecording()
  })

  function play() {
    if (!note.value) return
    stopPlaying()
    player = audioPlayer(note.value.preview, { onError: () => toast('语音播放失败，请重试') })
    void player.play()
  }

  function confirm() {
    if (recording.value) return toast('请结束录音')
    if (!note.value) return toast('请开始录音哦')
    stopPlaying()
    isOpen.value = false
  }

  function cancel() {
    if (recording.value) return toast('请结束录音')
    discard()
    isOpen.value = false
  }

  onScopeDispose(() => {
    // Makes a recorder that is still starting cancel itself in startRecording.
    isOpen.value = false
    recording.value?.cancel()
    resetRecording()
    stopPlaying()
  })

  return {
    uploads,
    note,
    isOpen,
    recording,
    recordedSeconds,
    duration,
    toggle,
    recordAgain,
    play,
    discard,
    confirm,
    cancel,
  }
}

export type VoiceNote = ReturnType<typeof useVoiceNote>
