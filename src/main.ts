import { createPinia } from 'pinia'
import { createApp, type Component } from 'vue'
import App from './App.vue'
import { failureMessage, RequestFailure } from './common/request/failure'
import { navigation } from './helpers/navigation'
import { $vururada } from './helpers/vururada'
import { entryPage, pageTable } from './page-table'
import { setPageModules } from './platform/pages/loader'
import { startStack } from './platform/pages/stack'
import { isDesktop } from './platform/system'
import { preloadUi, toast } from './platform/ui'
import { onLaunch } from './start'
import './styles/base.css'

document.documentElement.classList.toggle('is-desktop', isDesktop)

setPageModules(
  import.meta.glob<{ default: Component }>('./pages/**/*.vue'),
  () => import('./components/under-construction.vue'),
)

const app = createApp(App).use(createPinia())
Object.assign(app.config.globalProperties, { $vururada, ...navigation })

/** A refused request that its caller doesn't handle tells the user why, once. */
app.config.errorHandler = (error) => {
  if (error instanceof RequestFailure) void toast(failureMessage(error))
  else console.error(error)
}
addEventListener('unhandledrejection', (event) => {
  if (!(event.reason instanceof RequestFailure)) return
  event.preventDefault()
  void toast(failureMessage(event.reason))
})

startStack(pageTable, entryPage)
onLaunch()
app.mount('#app')
preloadUi()
