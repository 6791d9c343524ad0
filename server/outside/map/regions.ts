import { areaList } from '@vant/area-data'
import type { MapPoint } from '../../../src/types/map'

/** A district with its centre. */
export interface Region extends MapPoint {
  adcode: string
  province: string
  city: string
  district: string
}

/** The longitude and latitude of cities by the first four digits of their code, and of districts by all six. */
const centres: Record<string, [number, number]> = {
  1101: [116.407, 39.904],
  1201: [117.201, 39.084],
  1301: [114.515, 38.042],
  1401: [112.549, 37.87],
  1501: [111.752, 40.841],
  2101: [123.431, 41.805],
  2102: [121.615, 38.914],
  2201: [125.324, 43.817],
  2301: [126.535, 45.803],
  3101: [121.473, 31.23],
  3201: [118.797, 32.06],
  3202: [120.312, 31.491],
  3203: [117.184, 34.262],
  3204: [119.974, 31.811],
  3205: [120.585, 31.299],
  3206: [120.894, 31.981],
  3207: [119.222, 34.597],
  3208: [119.015, 33.61],
  3209: [120.163, 33.347],
  3210: [119.413, 32.394],
  3211: [119.453, 32.204],
  3212: [119.923, 32.456],
  3213: [118.275, 33.963],
  3301: [120.155, 30.274],
  3302: [121.55, 29.875],
  3303: [120.699, 27.994],
  3304: [120.756, 30.746],
  3305: [120.087, 30.894],
  3306: [120.58, 30.03],
  3307: [119.647, 29.079],
  3308: [118.874, 28.941],
  3309: [122.207, 29.985],
  3310: [121.421, 28.656],
  3311: [119.923, 28.468],
  3401: [117.227, 31.82],
  3501: [119.296, 26.074],
  3502: [118.089, 24.479],
  3601: [115.858, 28.683],
  3701: [117.12, 36.651],
  3702: [120.383, 36.067],
  4101: [113.625, 34.747],
  4201: [114.305, 30.593],
  4301: [112.939, 28.228],
  4401: [113.264, 23.129],
  4403: [114.058, 22.543],
  4404: [113.577, 22.271],
  4406: [113.122, 23.022],
  4419: [113.752, 23.021],
  4501: [108.366, 22.817],
  4601: [110.198, 20.044],
  4602: [109.512, 18.253],
  5001: [106.551, 29.563],
  5101: [104.066, 30.572],
  5201: [106.63, 26.647],
  5301: [102.833, 24.88],
  5401: [91.141, 29.646],
  6101: [108.94, 34.341],
  6201: [103.834, 36.061],
  6301: [101.778, 36.617],
  6401: [106.231, 38.487],
  6501: [87.617, 43.826],
  7101: [121.565, 25.033],
  8101: [114.162, 22.28],
  8201: [113.543, 22.187],

  110101: [116.416, 39.929],
  110102: [116.366, 39.912],
  110105: [116.443, 39.922],
  110106: [116.287, 39.858],
  110107: [116.223, 39.907],
  110108: [116.298, 39.96],
  110112: [116.657, 39.91],
  110114: [116.231, 40.221],
  110115: [116.341, 39.727],
  310101: [121.49, 31.232],
  310104: [121.437, 31.188],
  310105: [121.424, 31.22],
  310106: [121.447, 31.229],
  310107: [121.396, 31.25],
  310109: [121.505, 31.265],
  310110: [121.526, 31.26],
  310112: [121.382, 31.113],
  310113: [121.489, 31.405],
  310114: [121.265, 31.375],
  310115: [121.544, 31.222],
  310117: [121.228, 31.032],
  // Maps start here until the position of the device is known.
  320411: [119.998, 31.996],
  330102: [120.169, 30.243],
  330105: [120.142, 30.319],
  330106: [120.13, 30.259],
  330108: [120.212, 30.208],
  330109: [120.264, 30.184],
  330110: [119.979, 30.274],
}

/**
 * Places districts without a known position around their city, like the seeds of a sunflower. The position only depends
 * on the code.
 */
function pointAround([lng, lat]: [number, number], code: string, distance: number): [number, number] {
  const angle = (Number(code) * 2.399963) % (2 * Math.PI)
  return [lng + distance * Math.cos(angle), lat + distance * Math.sin(angle)]
}

const cityCentre = (city: string) =>
  centres[city] ?? pointAround(centres[`${city.slice(0, 2)}01`] ?? [105, 35], city, 1.5)

const districtCentre = (code: string) =>
  centres[code] ?? pointAround(cityCentre(code.slice(0, 4)), code, 0.045 * Math.sqrt(Number(code.slice(4))))

const { province_list: provinces, city_list: cityNames, county_list: districts } = areaList

/**
 * Returns the names of a district. Where counties belong to no city, the list has a heading instead of a city's name:
 * such a county belongs to its municipality, or counts as a city itself.
 */
function namesOf(adcode: string, district: string) {
  const province = provinces[`${adcode.slice(0, 2)}0000`] ?? ''
  const city = cityNames[`${adcode.slice(0, 4)}00`] ?? ''
  if (city === '县') return { province, city: province, district }
  return city.includes('直辖县') ? { province, city: district, district: '' } : { province, city, district }
}

export const regions: Region[] = Object.entries(districts).map(([adcode, district]) => {
  const [lng, lat] = districtCentre(adcode)
  return { adcode, ...namesOf(adcode, district), lng, lat }
})

export interface City extends MapPoint {
  /** The first four digits of its districts' codes. */
  code: string
  name: string
  /** Decides from which zoom the map shows the name: 2 for the first city of a province, 1 for other large cities. */
  rank: 0 | 1 | 2
  districts: Region[]
}

export const citiesByCode = new Map<string, City>()
for (const region of regions) {
  const code = region.adcode.slice(0, 4)
  const city = citiesByCode.get(code)
  if (city) {
    city.districts.push(region)
    continue
  }
  const [lng, lat] = cityCentre(code)
  const rank = !centres[code] ? 0 : code.endsWith('01') ? 2 : 1
  citiesByCode.set(code, { code, name: region.city, lng, lat, rank, districts: [region] })
}

/** Without the square root, because it is called for thousands of places at a time. */
const squaredDistance = (one: MapPoint, other: MapPoint) => (one.lng - other.lng) ** 2 + (one.lat - other.lat) ** 2

export function nearestOf<Place extends MapPoint>(places: readonly Place[], point: MapPoint): Place | undefined {
  let nearest: Place | undefined
  let leastDistance = Infinity
  for (const place of places) {
    const distance = squaredDistance(place, point)
    if (distance >= leastDistance) continue
    nearest = place
    leastDistance = distance
  }
  return nearest
}

/** Returns the nearest region; nothing abroad and far out at sea. */
export function regionAt(point: MapPoint): Region | undefined {
  const nearest = nearestOf(regions, point)
  return nearest && squaredDistance(nearest, point) < 9 ? nearest : undefined
}
