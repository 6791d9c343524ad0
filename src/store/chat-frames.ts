import { registerConnection } from '@/api/chat-list'
import { checkToken } from '@/api/common'
import { events } from '@/common/events'
import { unseen } from '@/common/request/failure'
import { playSound } from '@/platform/sound'
import { storage } from '@/platform/storage'
import { toast } from '@/platform/ui'
import { vibrate } from '@/platform/vibration'
import { SocketFrame, type MessageFrame } from '@/types/chat'
import { read } from '@/types/reader'
import { useCommon } from './modules/common'
import { useStatistics } from './modules/statistics'
import { useUser } from './modules/user'
import { openLogin } from '@/common/session'

const RETRY_DELAY = 3000

/** The client id of the latest connection. */
let latestClientId = ''

const PAYMENT_MODULES = ['paytouser', 'rechargepaytouser']

function parse(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}

/** The connection that received a frame. */
interface Connection {
  answer: (text: string) => void
  isOpen: () => boolean
  /** Adds a message to its chat. Returns whether it is new to the user. */
  handleMessage: (frame: MessageFrame) => boolean
}

/** Handles a frame from the chat server. */
export function receive(text: string, { answer, isOpen, handleMessage }: Connection) {
  const frame = read(SocketFrame, parse(text))
  const addToCounters = useStatistics().add
  switch (frame?.type) {
    case 'ping':
      return answer(JSON.stringify({ type: 'pong' }))
    case 'init':
      return void registerClient(frame.client_id, isOpen)
    case 'offline':
      return void handleOtherLogin(frame.to_id)
    case 'chat':
    case 'service':
    case 'undoKeFuMessage':
      if (handleMessage(frame)) playAlert(frame.type)
      return
    case 'isRead':
    case 'isKefuRead':
      return events.emit('onService', frame)
    case 'order':
      addToCounters('notice', { order: 1 })
      events.emit('ordermoved', frame)
      // The counters of orders by state have changed, too.
      void unseen(useUser().updateuserinfo())
      if (PAYMENT_MODULES.includes(frame.modules)) events.emit('onPaysuccess', frame)
      return playAlert('order')
    case 'notice':
      addToCounters('notice', { notice: 1 })
      return playAlert('notice')
    case 'hudong':
      return addToCounters('notice', { hudong: 1 })
    case 'live':
      return events.emit('onLiveMessage', frame)
    case 'DataUpdateNoitceUser':
      return events.emit('updateNotice', frame)
  }
}

/** Assigns the connection to the user. Before that, the server sends no messages. */
async function registerClient(clientId: string, isOpen: Connection['isOpen']) {
  latestClientId = clientId
  try {
    storage.set('vururada:chat_client_id', await registerConnection(clientId))
    events.emit('linked')
  } catch (error) {
    console.warn(error)
    setTimeout(() => isOpen() && latestClientId === clientId && registerClient(clientId, isOpen), RETRY_DELAY)
  }
}

/** Logs out after a login on another device, or after the user has logged out this device from there. */
async function handleOtherLogin(userId: number) {
  const user = useUser()
  const { id, token } = user
  if (userId !== id) return
  // If several logins are allowed, the server has to check whether this one was logged out.
  const isOnlyLogin = Number(useCommon().appConfig.multi_platform_login) === 1
  if (!isOnlyLogin && ((await checkToken(token)) !== 'invalid' || user.token !== token)) return
  toast('您的账号在其他地方登录，已被迫下线')
  void user.logout()
  setTimeout(() => !user.isLogin && openLogin(), 2000)
}

function playAlert(sound: MessageFrame['type'] | 'order' | 'notice') {
  const { voice, shock } = useUser()
  if (voice) void playSound(`${useCommon().appUrl.oss}/assets/addons/vururada/voice/${sound}.mp3`)
  if (shock) vibrate()
}
