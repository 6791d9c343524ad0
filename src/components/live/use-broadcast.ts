/*
 * Runs a shop's broadcast on top of a camera that opens as a load of its own. `start` sends the
 * title, cover and goods to the server, pushes the picture to the address it returns, and then
 * waits for a socket message that confirms the stream. `liveData` is set from the server's
 * response until `stop` clears it, while `isLive` follows only after the confirmation or a reload.
 * `end` also tells the server, whereas `onEnded` only cleans up locally.
 */
import { computed, nextTick, onScopeDispose, ref, shallowRef, watch, type Ref } from 'vue'
import { endLive, enterLive, likeLive, startLive, syncLiveGoods } from '@/api/live'
import { unseen } from '@/common/request/failure'
import { useAction } from '@/composables/use-action'
import { useLoad } from '@/composables/use-load'
import { livePusher } from '@/platform/live-pusher'
import { onLeave, onShow, useSavedState } from '@/platform/pages'
import { keepScreenOn } from '@/platform/screen'
import { loading, modal, toast } from '@/platform/ui'
import { useChat } from '@/store/modules/chat'
import type { LiveData } from '@/types/live'
import type { ShopGoodsRow } from '@/types/shop-goods'
import { useLiveNews } from './use-live-news'

/** How long to wait for the server's message that the stream has arrived, in ms. */
const PUBLISH_TIMEOUT = 10_000

/** A shop's own broadcast, from its preparation to its end. `video` shows the camera's picture. */
export function useBroadcast(video: Readonly<Ref<HTMLVideoElement | null>>) {
  const liveReady = ref({ content: '哇~直播间上新啦！', image: '' })
  const goodsSelected = shallowRef<readonly ShopGoodsRow[]>([])
  const openGoods = ref<'all' | 'chosen'>()
  /** The running broadcast; `undefined` before it has begun. */
  const liveData = shallowRef<LiveData>()
  const isLive = ref(false)
  useSavedState('ready', liveReady)
  useSavedState('goods', goodsSelected)
  useSavedState('live', liveData)

  // Connects the socket handler to the promise that `start` waits for. Calling it again after that
  // promise has settled has no effect.
  let resolveStart: ((isUp: boolean) => void) | undefined
  const { statistics, comments, catchUp } = useLiveNews(
    () => liveData.value?.liveid,
    ({ type }) => {
      if (type === 'publish') resolveStart?.(true)
      else if (type === 'end') onEnded()
    },
  )

  // Loads comments that were written while the connection was lost, or before a reload.
  const chat = useChat()
  // `immediate` covers a reload where the connection is already up and `liveData` has been
  // restored.
  watch(
    () => chat.isOnline,
    (isOnline) => {
      if (isOnline && liveData.value) void unseen(enterLive(liveData.value.id).then(catchUp))
    },
    { immediate: true },
  )

  const camera = useLoad(async () => {
    // The video element exists only after rendering. The wait also lets the setup below finish, so
    // `isClosed` is initialised before it is read.
    await nextTick()
    const pusher = await livePusher(video.value!, { onDrop: () => toast('网络状态不佳'), onOver: onEnded })
    // When the page closes while the camera is still opening, the dispose handler finds no
    // `camera.data`, so the pusher has to be closed here.
    if (isClosed) pusher.close()
    // The page was reloaded during the broadcast.
    else if (liveData.value) {
      pusher.start(liveData.value.pushurl)
      isLive.value = true
    }
    return pusher
  })

  function stop() {
    camera.data?.stop()
    liveData.value = undefined
    isLive.value = false
  }
  /** The server has ended the broadcast. */
  function onEnded() {
    if (isLive.value) toast('直播已结束')
    stop()
  }
  function end() {
    // Must come before `stop`, which clears the id that the request needs.
    if (liveData.value) void unseen(endLive(liveData.value.liveid))
    stop()
  }

  const goods_ids = computed(() => goodsSelected.value.map(({ id }) => id))

  function missingInput(): string | undefined {
    if (goods_ids.value.length < 2) {
      openGoods.value = 'all'
      return '直播商品至少2件'
    }
    if (!liveReady.value.image) return '直播封面不能为空'
    return liveReady.value.content.trim() ? undefined : '直播标题不能为空'
  }

  const [start, isStarting] = useAction(async () => {
    const missing = missingInput()
    if (missing || !camera.data) return toast(missing ?? '请先打开相机')
    const endLoading = loading('直播启动中')
    try {
      const live = await startLive({ ...liveReady.value, goods_ids: goods_ids.value })
      // The page was closed during the request, when `liveData` was still empty and the dispose
      // handler had nothing to end.
      if (isClosed) return void unseen(endLive(live.liveid))
      // Set before the push begins, because `useLiveNews` drops frames whose group differs from
      // this `liveid`, including the awaited `publish`.
      liveData.value = live
      camera.data.start(live.pushurl)
      const isUp = await new Promise<boolean>((resolve) => {
        resolveStart = resolve
        // Yields `false` after 10,000 ms unless `publish` came first; a late timer changes
        // nothing.
        setTimeout(resolve, PUBLISH_TIMEOUT, false)
      })
      // The broadcast may have been ended meanwhile.
      if (liveData.value !== live) return
      isLive.value = isUp
      if (isUp) return
      end()
      toast('回执超时，请检查直播配置')
    } finally {
      endLoading()
    }
  })

  const [sync] = useAction(async () => {
    if (!isLive.value) return toast('首次不需要同步，点击直播即可')
    if (!goods_ids.value.length) {
      openGoods.value = 'all'
      return toast('商品至少选一个')
    }
    const isSure = await modal({ title: '同步商品列表', content: '将把右侧选择的商品同步到直播间' })
    // The broadcast can end while the dialog is open.
    if (!isSure || !liveData.value) return
    await syncLiveGoods(liveData.value.id, goods_ids.value)
    toast('商品已同步')
  })

  const [switchCamera] = useAction(async () => camera.data?.switchCamera())

  function like() {
    if (!isLive.value) return toast('直播还没有开始')
    // Counts at once; the next frame replaces the number with the server's.
    statistics.value.like += 1
    void unseen(likeLive(liveData.value!.id))
  }

  async function confirmEnd() {
    if (!(await modal({ title: '提示', content: '您确定要结束直播吗？' }))) return false
    end()
    return true
  }
  onLeave(
    () => (liveData.value ? confirmEnd() : undefined),
    () => liveData.value !== undefined,
  )

  onShow(() => camera.data?.wake())
  const releaseScreen = keepScreenOn()
  let isClosed = false
  onScopeDispose(() => {
    isClosed = true
    end()
    camera.data?.close()
    releaseScreen()
  })

  return {
    liveReady,
    goodsSelected,
    openGoods,
    isLive,
    statistics,
    comments,
    camera,
    switchCamera,
    start,
    isStarting,
    sync,
    like,
  }
}
