import { ownFile, uploads } from '../base/uploads'
import type { Routes } from '../records/call'

/** What the speech service makes of recordings: it can't hear them, but each keeps its text. */
const heard = [
  '请问下单以后多久会有伴宠师接单？',
  '我想把明天上门的时间改到下午，应该怎么操作？',
  '猫咪有点怕生，可以提前和伴宠师沟通一下吗？',
  '取消订单的话，费用会怎么退回来？',
  '你好，我想找人工客服。',
]

export const routes: Routes = {
  'GET /v1/baidu.aispeech.Index/speechIdentify': ({ user, input }) => {
    const { type, size } = uploads().get(ownFile(user, input.text('audioFile')))!.file
    return { result: type.startsWith('audio/') ? [heard[size % heard.length]] : '' }
  },
}
