import { createPinia } from 'pinia'
import { createApp, type Component } from 'vue'
import App from './App.vue'
import { RequestFailure, showFailure } from './common/request/failure'
import { entryPage, entryWindow } from './entry-page'
import { navigation } from './helpers/navigation'
import { $vururada } from './helpers/vururada'
import { firstTaps } from './main-pages'
import HomePage from './pages/index.vue'
import { isSavingData } from './platform/network'
// Has to read the URL before the pages replace it.
import './platform/launch'
import './platform/lost-pictures'
import { loadPage, setPages } from './platform/pages/loader'
import { setPageTable, startStack } from './platform/pages/stack'
import { PhoneFailure } from './platform/phone-failure'
import './platform/press'
import { isDesktop } from './platform/system'
import { preloadUi } from './platform/ui'
import { afterFirstPaint, onLaunch } from './start'
import { currentUserId } from './store/modules/user'
import './styles/base.css'

async function loadPageModules() {
  const { pageModules, pageTable } = await import('./page-modules')
  setPageTable(pageTable)
  return pageModules
}

/** The pages of `pagesOfLinks`, spelled out because `glob` doesn't accept variables. */
const linkedPages = import.meta.glob<{ default: Component }>([
  './pages/petservices/product/goods.vue',
  './pages/apps/groups/goods.vue',
])

document.documentElement.classList.toggle('is-desktop', isDesktop)

setPages({ [entryPage]: HomePage }, async (path) => {
  const file = `./${path}.vue`
  const pages = file in linkedPages ? linkedPages : await loadPageModules()
  // The dialog for errors is loaded along with the page, because the network may be gone later.
  const [page] = await Promise.all([pages[file]!(), preloadUi()])
  return page
})

const app = createApp(App).use(createPinia())
Object.assign(app.config.globalProperties, { $vururada, ...navigation })

/** Shows failures that no caller has handled. */
function onFailure(error: unknown) {
  if (!(error instanceof RequestFailure || error instanceof PhoneFailure)) console.error(error)
  void showFailure(error)
}
app.config.errorHandler = onFailure
addEventListener('unhandledrejection', (event) => {
  event.preventDefault()
  onFailure(event.reason)
})

function mount() {
  app.mount('#app')
  requestAnimationFrame(() =>
    setTimeout(() => {
      afterFirstPaint()
      // Any tap that opens a page needs the list of all pages.
      void loadPageModules().catch(() => undefined)
    }),
  )
}

function start() {
  startStack(entryPage, entryWindow, currentUserId)
  onLaunch()
  // The splash screen doesn't wait for the styles, but the pages have to, because they measure their layout.
  const lateStyles = document.querySelector('link[media="print"]')
  if (lateStyles) for (const event of ['load', 'error']) lateStyles.addEventListener(event, mount, { once: true })
  else mount()
}

// The home page and `linkedPages` can open before the list of all pages has loaded.
const needsNoPageList =
  history.state === null &&
  (['/', `/${entryPage}`].includes(location.pathname) || `.${location.pathname}.vue` in linkedPages)
if (needsNoPageList) start()
else
  void loadPageModules()
    .catch(() => undefined)
    .then(start)

async function preload() {
  // The network may be gone before the first tap.
  await import('./platform/pages/no-network.svg?inline').catch(() => undefined)
  // One after the other, to leave bandwidth for a page that the user opens meanwhile.
  if (!isSavingData()) for (const path of firstTaps) await loadPage(path).catch(() => undefined)
}
// After 3 seconds the first page has loaded what it needs.
addEventListener('load', () => setTimeout(() => void preload(), 3000))
