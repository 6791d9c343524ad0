/*
 * Collects facts from the user agent, the system and the page's navigation timing into one flat
 * object.
 */
import { version as vueVersion } from 'vue'
import { config } from '@/config'
import { systemInfo } from '@/platform/system'

/** Returns data for troubleshooting: the phone, its browser, and the version and loading times of the app. */
export function deviceFacts() {
  const { brand, model, platform, osName } = systemInfo()
  // Takes "14" from "Android 14" and "17_4" from "iPhone OS 17_4"; without a match, the version is
  // empty.
  const [, systemVersion = ''] = /(?:Android|OS|Windows NT) ([\d._]+)/.exec(navigator.userAgent) ?? []
  const [innerVersion = ''] = /(?:Chrome|Firefox|Version)\/[\d.]+/.exec(navigator.userAgent) ?? []
  // Without an entry, the duration counts as 0 and both times are equal.
  const [launch] = performance.getEntriesByType('navigation')
  return {
    language: navigator.language,
    brand,
    model,
    system: `${osName} ${systemVersion}`.trim(),
    platform,
    startupTime: Math.round(performance.timeOrigin),
    launchLoadedTime: Math.round(performance.timeOrigin + (launch?.duration ?? 0)),
    uniVersion: vueVersion,
    innerVersion,
    versionCode: config.versionCode,
    version: config.versionName,
    origin: location.origin,
  }
}
