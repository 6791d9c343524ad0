import { isEnvelope } from '@/common/request/failure'
import { $api } from '@/common/request/request'
import { config, networkTimeout } from '@/config'
import { http } from '@/platform/http'
import { storage } from '@/platform/storage'
import { AdData, AppStyle, CommonAppConfig, HomeModules, PlatformConfig } from '@/types/config'
import { UploadedFile, UploadTarget } from '@/types/common'
import { needed, orEmpty, record, text } from '@/types/reader'
import { CommonApiPaths } from './paths'

/**
 * Asks whether a login token is still valid. A server in trouble responds without saying so ("unclear"), or not at all
 * ("unreached").
 */
export async function checkToken(token: string): Promise<'valid' | 'invalid' | 'unclear' | 'unreached'> {
  const { statusCode, data } = await http({
    method: 'GET',
    url: `${config.appurl}/v1/token/check`,
    headers: { token },
    timeout: networkTimeout.request,
  })
  if (!statusCode) return 'unreached'
  if (statusCode > 401 || !isEnvelope(data)) return 'unclear'
  if (data.code === 1) return data.msg === 'ok' ? 'valid' : 'invalid'
  return data.code === 401 ? 'invalid' : 'unclear'
}

export const getAdverts = () =>
  $api.get({
    url: '/v2/common/adverts',
    reads: orEmpty(record({ syspopup: text, data: AdData })),
    data: { platform: 0 },
  })

export const getAppConfig = (version: string) =>
  $api.get({
    url: '/v1/vururada/common/init',
    reads: record({ appConfig: needed(CommonAppConfig), appStyle: AppStyle, modulesData: HomeModules }),
    data: { version },
  })

export const getPlatformConfig = () =>
  $api.get({ url: CommonApiPaths.init, reads: record({ appConfig: needed(PlatformConfig) }) })

/** Uploads a file to the storage that the server selects. */
export async function uploadFile(
  file: File,
  {
    isCommunity,
    ...options
  }: {
    /** Uploads to the storage of the community. */
    isCommunity?: boolean
    signal?: AbortSignal
    onProgress?: (percent: number) => void
  } = {},
): Promise<UploadedFile> {
  const url = `/v1/${isCommunity ? 'vururada/' : ''}common/uploadData`
  const target = await $api.get({ url, reads: UploadTarget, signal: options.signal })
  return $api.upload({
    reads: UploadedFile,
    url: target.uploadurl,
    file,
    // The platform's own storage requires the login token, other storages require the form fields of the response.
    ...(target.storage === 'local'
      ? { header: { token: storage.get('accessToken') ?? '' } }
      : { formData: target.multipart }),
    ...options,
  })
}
