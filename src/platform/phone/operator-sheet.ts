/*
 * Shows the operator's login sheet and passes its result to the promise from `openSheet`. A
 * refusal closes the sheet before it rejects, while a successful authorisation leaves it open
 * until `closeSheet` is called. The module holds one sheet and one waiting caller.
 */
import { shallowReactive } from 'vue'
import { callFunction } from '../cloud'
import { CLOSED, OTHER_WAY, type OperatorAuthorisation, type OperatorLoginSettings } from '../operator-login'
import { PhoneFailure } from '../phone-failure'
import OperatorSheet from './operator-sheet.vue'
import { showOverApp } from './over-app'

interface Waiting {
  resolve: (authorisation: OperatorAuthorisation) => void
  reject: (failure: PhoneFailure) => void
}

const state = shallowReactive({ isBusy: false })
let waitingCaller: Waiting | undefined
let close: (() => void) | undefined

export function closeSheet() {
  close?.()
  close = undefined
}

function refuse(code: number, message: string) {
  closeSheet()
  // Only `CLOSED` counts as cancelled; the other codes arrive as ordinary failures, including
  // `OTHER_WAY`.
  waitingCaller?.reject(new PhoneFailure(message, code, code === CLOSED))
}

async function authorise(number: string) {
  // Stays true after either result; the next `openSheet` resets it.
  state.isBusy = true
  try {
    waitingCaller?.resolve(await callFunction<OperatorAuthorisation>('operatorAuthorize', { number }))
  } catch (failure) {
    refuse(30006, (failure as Error).message)
  }
}

export const openSheet = (settings: OperatorLoginSettings): Promise<OperatorAuthorisation> =>
  new Promise((resolve, reject) => {
    waitingCaller = { resolve, reject }
    state.isBusy = false
    const onClose = () => refuse(CLOSED, '用户关闭登录')
    const props = { settings, state, onAuthorise: authorise, onClose, onOther: () => refuse(OTHER_WAY, '其他方式登录') }
    // A sheet that is still open is kept, with the settings it was opened with. Its buttons then
    // answer the newest caller, because they read `waitingCaller` when tapped.
    close ??= showOverApp(OperatorSheet, props, onClose, 'phone-rise')
  })
