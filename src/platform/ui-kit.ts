import 'vant/es/dialog/style'
import { setDialogDefaultOptions } from 'vant'

// Inside the app's frame, so that it is centred on the phone and not on the desktop.
setDialogDefaultOptions({ teleport: '#app' })

export { closeDialog, showDialog } from 'vant'
