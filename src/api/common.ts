import { isEnvelope } from '@/common/request/failure'
import { $api } from '@/common/request/request'
import { config, networkTimeout } from '@/config'
import { http } from '@/platform/http'
import type { AdData, AppStyle, CommonAppConfig, HomeModules, PlatformConfig } from '@/types/config'
import type { UploadedFile, UploadTarget } from '@/types/common'
import { CommonApiPaths } from './paths'

/** Whether the server still knows this login token; none when it could not be asked. */
export async function checkToken(token: string): Promise<boolean | undefined> {
  const { statusCode = 0, data } = await http({
    method: 'GET',
    url: `${config.appurl}/v1/token/check`,
    headers: { token },
    timeout: networkTimeout.request,
  })
  // A server in trouble says nothing about the token.
  return statusCode <= 401 && isEnvelope(data) ? data.msg === 'ok' : undefined
}

export const getAdverts = () =>
  $api.get<{ syspopup?: string; data: AdData }>({ url: '/v2/common/adverts', data: { platform: 0 } })

export const getAppConfig = (version: string) =>
  $api.get<{ appConfig: CommonAppConfig; appStyle: AppStyle; modulesData: HomeModules }>({
    url: '/v1/vururada/common/init',
    data: { version },
  })

export const getPlatformConfig = () => $api.get<{ appConfig: PlatformConfig }>({ url: CommonApiPaths.init })

/** Sends a file to where the server wants it. */
export async function uploadFile(
  file: File,
  options: { signal?: AbortSignal; onProgress?: (percent: number) => void } = {},
): Promise<UploadedFile> {
  const target = await $api.get<UploadTarget>({ url: '/v1/common/uploadData', signal: options.signal })
  return $api.upload<UploadedFile>({
    url: target.uploadurl,
    file,
    formData: target.storage === 'local' ? undefined : target.multipart,
    ...options,
  })
}
