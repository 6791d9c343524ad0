import type { navigation } from './navigation'
import type { $vururada } from './vururada'

type Navigation = typeof navigation

/** What every template has without an import. */
declare module 'vue' {
  interface ComponentCustomProperties extends Navigation {
    $vururada: typeof $vururada
  }
}
