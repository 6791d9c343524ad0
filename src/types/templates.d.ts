import type { navigation } from '@/helpers/navigation'
import type { $vururada } from '@/helpers/vururada'

type Navigation = typeof navigation

/** What every template has without an import. */
declare module 'vue' {
  interface ComponentCustomProperties extends Navigation {
    $vururada: typeof $vururada
  }
}
