import 'vant/es/toast/style'
import 'vant/es/dialog/style'
import { setDialogDefaultOptions, setToastDefaultOptions } from 'vant'

// Inside the app's frame, so that they are centred on the phone and not on the desktop.
setToastDefaultOptions({ teleport: '#app', wordBreak: 'break-word' })
setDialogDefaultOptions({ teleport: '#app' })

export { closeDialog, closeToast, showDialog, showLoadingToast, showToast } from 'vant'
