import type { navigation } from './navigation'
import type { $vururada } from './vururada'

type Navigation = typeof navigation

/** Available in every template without an import. */
declare module 'vue' {
  interface ComponentCustomProperties extends Navigation {
    $vururada: typeof $vururada
  }
}
