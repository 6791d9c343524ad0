import { list, read } from '@/types/reader'
import { DriveVideo } from '@/types/video'

/** The uploaded videos, in their order. They travel as a text within a text. */
export const readVideos = ({ result }: { result: string }) =>
  read(list(DriveVideo), JSON.parse(JSON.parse(result) as string)) ?? []
