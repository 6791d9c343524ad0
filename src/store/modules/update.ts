import { defineStore } from 'pinia'
import { useCommon } from './common'

const parts = (version: string) => version.split('.').map(Number)

function isNewer(version: string, than: string): boolean {
  const knownParts = parts(than)
  for (const [at, part] of parts(version).entries()) {
    if (part !== (knownParts[at] ?? 0)) return part > (knownParts[at] ?? 0)
  }
  return false
}

/** Whether there is a newer version of the app. The newest version is part of the server's configuration. */
export const useUpdate = defineStore('update', {
  getters: {
    update(): boolean {
      const { appConfig, version } = useCommon()
      return isNewer(appConfig.version ?? '', version)
    },
  },
})
