import { readPoint } from '@/models/map'

/** The positions in the query of a packaged page. Missing or invalid positions are `undefined`. */

const query = new URLSearchParams(location.search)

export const start = readPoint(query.get('long'), query.get('lat'))
export const destination = readPoint(query.get('drive_long'), query.get('drive_lat'))
