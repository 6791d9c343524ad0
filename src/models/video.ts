import { list, read } from '@/types/reader'
import { DriveVideo } from '@/types/video'

/** Parses the uploaded videos. `result` is JSON that contains another JSON text. */
export const readVideos = ({ result }: { result: string }) =>
  read(list(DriveVideo), JSON.parse(JSON.parse(result) as string)) ?? []
