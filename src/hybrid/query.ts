import { readPoint } from '@/models/map'

/** What a packaged page was opened with. Anything but a position in range counts as absent. */

const query = new URLSearchParams(location.search)

export const start = readPoint(query.get('long'), query.get('lat'))
export const destination = readPoint(query.get('drive_long'), query.get('drive_lat'))
