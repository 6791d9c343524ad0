/*
 * Uploads a file in parts, several at a time. The returned function keeps the list of parts and
 * the drive's ids for the file between calls, so a repeated call continues the same upload. Each
 * call asks for a token, sends what isn't stored yet, completes the file and then fetches its
 * video data.
 */
import pMap from 'p-map'
import pRetry from 'p-retry'
import { driveClient } from '@/api/drive'
import { getDriveToken, getDriveVideo } from '@/api/video'
import { timeFormat } from '@/common/time'
import { PhoneFailure } from '@/platform/phone-failure'
import type { VideoFacts } from '@/platform/videos'
import type { DriveVideo } from '@/types/video'

const PART_SIZE = 5_000_000
const CONCURRENCY = 5

/** Retries a failed part for half a minute, unless the drive has refused it. */
const retryOptions = { retries: 6, minTimeout: 500, shouldRetry: ({ error }: { error: Error }) => !(error instanceof PhoneFailure) } // prettier-ignore

/**
 * Returns a function that uploads a video to the drive. Called again after a failure, it sends only the missing parts.
 */
export function driveUpload(domain: string, file: File, facts: VideoFacts, onProgress: (percent: number) => void) {
  // 12,000,000 bytes give three parts, the last with 2,000,000, because `slice` stops at the end
  // of the file.
  const parts = Array.from({ length: Math.ceil(file.size / PART_SIZE) }, (_, at) => ({
    at,
    content: file.slice(at * PART_SIZE, (at + 1) * PART_SIZE),
    percent: 0,
    isStored: false,
  }))
  let driveFile: { drive_id: string; file_id: string } | undefined

  const showProgress = () => {
    // Weighs each part by its size. If only the first of those three parts is at 100, the result
    // is 41.
    const sent = parts.reduce((sum, { content, percent }) => sum + content.size * percent, 0)
    onProgress(Math.floor(sent / file.size))
  }

  return async (): Promise<DriveVideo> => {
    const drive = driveClient(domain, await getDriveToken())
    const { drive_id: driveId, file_id: fileId } = (driveFile ??= await drive.create({
      ...facts,
      name: `${timeFormat(null, 'yyyy/mm/yyyymmdd')}/${file.name}`,
      type: file.type,
      size: file.size,
    }))
    const sendPart = async (part: (typeof parts)[number]) => {
      await drive.sendPart(fileId, part.at, part.content, (percent) => {
        part.percent = percent
        showProgress()
      })
      part.isStored = true
    }
    await pMap(
      parts.filter(({ isStored }) => !isStored),
      (part) => pRetry(() => sendPart(part), retryOptions),
      { concurrency: CONCURRENCY },
    )
    // Reached only when all parts are stored, since `pMap` rejects once a part has finally failed.
    await drive.complete(fileId)
    return getDriveVideo({ driveId, fileId })
  }
}
