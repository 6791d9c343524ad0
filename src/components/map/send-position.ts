import { back, prePage, stack } from '@/platform/pages'
import { toast } from '@/platform/ui'
import type { MapPickResult, PlaceReceiver } from '@/types/map'

/** Passes a picked place to the page that opened the picker, and closes the picker if there is such a page. */
export function sendPosition(place: MapPickResult) {
  if (stack.value.length < 2) return
  const opener = prePage<PlaceReceiver>()
  if (!opener?.sendPosition) return toast('位置没有带回，请返回上一页重新打开地图', 4000)
  opener.sendPosition(place)
  back()
}
