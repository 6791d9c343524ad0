import 'vant/es/toast/style'
import 'vant/es/dialog/style'
import { setDialogDefaultOptions, setToastDefaultOptions } from 'vant'

// Inside the app's frame, so that they are centred on the phone and not on the desktop.
setToastDefaultOptions({ teleport: '#app', wordBreak: 'break-word' })
// A text is read over everything; a loading indicator stays below what the phone itself shows.
setToastDefaultOptions('text', { zIndex: 10_000 })
setDialogDefaultOptions({ teleport: '#app' })

export { closeDialog, closeToast, showDialog, showLoadingToast, showToast } from 'vant'
