/*
 * Answers geocoding and place search from the list of regions, making up streets, house numbers
 * and places by calculation. A request first has to bring the key for its kind of call; then its
 * text or point is matched to a region, and the answer is built from that region's names and
 * position.
 */
import { Hono } from 'hono'
import type { MapApi } from '../../src/types/location'
import type { AddressPosition, MapPoint, PlaceSuggestion, PositionAddress } from '../../src/types/map'
import { nearestFirst, regionAt, regions, type Region } from './map-regions'

/** The map company's web service. */

/** The keys that the platform has bought there, one for each kind of call. */
export const mapKeys: Record<MapApi, string> = {
  address: 'GEOBZ-TOVIM-ADDRS-4T7QK-9WXPA-L2BFM',
  location: 'LOCBZ-TOVIM-PLACE-8R3NC-5HJDE-Q7BFV',
  suggestion: 'SUGBZ-TOVIM-TYPED-2M6YS-3KLGU-Z9BFX',
  driving: 'DRVBZ-TOVIM-ROUTE-7C1PW-6VTRI-N4BFO',
}

const streets = ['中山路', '人民路', '解放路', '建设路', '文化路', '和平路', '新华路', '滨河路', '学府路', '花园路']

function streetAt({ lat, lng }: MapPoint) {
  // The same point gets the same street each time, to a thousandth of a degree. 31.23, 121.473
  // gives 1089603, which picks the fourth street and number 22.
  const at = Math.round(lat * 1000) * 31 + Math.round(lng * 1000)
  const street = streets[Math.abs(at) % streets.length]!
  return { street, street_number: `${street}${(Math.abs(at * 7) % 480) + 1}号` }
}

function readPoint(text: string): MapPoint | undefined {
  // Latitude comes first. An empty text has no second part and so yields undefined.
  const [lat, lng] = text.split(',').map(Number)
  return Number.isFinite(lat) && Number.isFinite(lng) ? { lat: lat!, lng: lng! } : undefined
}

/** A municipality is its own province. */
const nameOf = ({ province, city, district }: Region) => `${province === city ? '' : province}${city}${district}`

function addressAt(location: MapPoint): PositionAddress {
  const region = regionAt(location)
  // A point outside the regions still counts as a result, one with an empty address.
  if (!region) return { address: '', address_component: { nation: '' }, ad_info: {}, location }
  const { province, city, district, adcode } = region
  const street = streetAt(location)
  const address = `${nameOf(region)}${street.street_number}`
  return {
    address,
    address_component: { nation: '中国', province, city, district, ...street },
    formatted_addresses: { recommend: `${district}${street.street_number}`, standard_address: address },
    ad_info: { adcode },
    location,
  }
}

function positionOf(address: string): AddressPosition | undefined {
  const inCity = regions.filter(({ city }) => address.includes(city))
  // The city's name is taken out first, so that a district isn't found inside it. Without a
  // district in the text, the city's first region stands in.
  const region = inCity.find(({ city, district }) => address.replace(city, '').includes(district)) ?? inCity[0]
  if (!region) return undefined
  const { province, city, district, adcode, lat, lng } = region
  return {
    address: nameOf(region),
    address_components: { province, city, district },
    ad_info: { adcode },
    location: { lat, lng },
  }
}

const kinds = ['', '小区', '花园', '广场', '大厦', '公寓', '公园', '地铁站']

/** This map knows a few places of every name in every district. */
function placesFor(keyword: string, region: string, near: MapPoint): PlaceSuggestion[] {
  const inRegion = regions.filter(({ adcode, district, city }) => !region || [adcode, district, city].includes(region))
  // An empty region searches everywhere; an unknown one leaves nothing and ends in an empty list.
  const [here] = nearestFirst(inRegion, near)
  if (!here || !keyword) return []
  const { province, city, district, adcode } = here
  // The empty kind comes first and gives the bare keyword. A keyword that already ends in a kind
  // isn't doubled, so titles can repeat while the ids differ by their last digit.
  return kinds.map((kind, at) => {
    const location = { lat: here.lat + at * 0.004, lng: here.lng - at * 0.003 }
    return {
      id: `${adcode}${keyword}${at}`,
      title: `${keyword}${keyword.endsWith(kind) ? '' : kind}`,
      address: `${nameOf(here)}${streetAt(location).street_number}`,
      province,
      city,
      district,
      adcode: Number(adcode),
      location,
    }
  })
}

const done = (answer: object) => Response.json({ status: 0, message: 'Success', ...answer })
/**
 * Refusals go out with HTTP status 200 as well; callers must look at the status in the body.
 */
const refused = (status: number, message: string) => Response.json({ status, message })
const wrongKey = () => refused(190, '无效的KEY')

export const map = new Hono()

map.get('/ws/geocoder/v1/', (context) => {
  const { key, location, address = '' } = context.req.query()
  // The mere presence of a location, even an unreadable one, decides which key is required.
  if (key !== mapKeys[location === undefined ? 'address' : 'location']) return wrongKey()
  const point = readPoint(location ?? '')
  const result = point ? addressAt(point) : positionOf(address)
  return result ? done({ result }) : refused(347, '查询无结果')
})

map.get('/ws/place/v1/suggestion', (context) => {
  const { key, keyword = '', region = '', location = '' } = context.req.query()
  if (key !== mapKeys.suggestion) return wrongKey()
  const data = placesFor(keyword.trim(), region, readPoint(location) ?? { lat: 31.23, lng: 121.473 })
  return done({ count: data.length, data })
})
