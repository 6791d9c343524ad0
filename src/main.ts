import { createPinia } from 'pinia'
import { createApp, type Component } from 'vue'
import App from './App.vue'
import { entryPage, pageTable } from './page-table'
import { setPageModules } from './platform/pages/loader'
import { startStack } from './platform/pages/stack'
import { isDesktop } from './platform/system'
import { preloadUi } from './platform/ui'
import './styles/base.css'

document.documentElement.classList.toggle('is-desktop', isDesktop)

setPageModules(import.meta.glob<{ default: Component }>('./pages/**/*.vue'), () => import('./components/under-construction.vue'))
startStack(pageTable, entryPage)

createApp(App).use(createPinia()).mount('#app')

preloadUi()
