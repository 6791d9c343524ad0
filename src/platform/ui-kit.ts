import 'vant/es/dialog/style'
import { setDialogDefaultOptions } from 'vant'

// Dialogs open inside the app's frame, so that they are centred on the phone and not on the desktop.
setDialogDefaultOptions({ teleport: '#app' })

export { closeDialog, showDialog } from 'vant'
