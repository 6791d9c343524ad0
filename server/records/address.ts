/*
 * Keeps the users' saved addresses in one list, where user_id tells whose each one is. Other code
 * finds an address by owner and changes the stored object in place, as setDefault does. What
 * leaves the list for display is a new object without user_id: addressRecord keeps the other
 * fields, while orderAddress joins the regions and the street into one line. It drops repeated and
 * empty parts, so that 上海市, 上海市, 徐汇区, 天平路168号 becomes 上海市/徐汇区/天平路168号.
 */
import type * as app from '../../src/types/address'
import { state } from '../base/world'
import { putOnMap } from '../outside/map/ground'

export interface SavedAddress extends app.SavedAddress {
  user_id: number
}

/**
 * A function rather than a constant, because stored addresses are changed in place. Each call
 * builds new objects, so such changes can't reach the seeds.
 */
export const seededAddresses = (): SavedAddress[] => [
  {
    id: 1,
    user_id: 1,
    name: '林小满',
    mobile: '13800138000',
    default: 1,
    country: '中国',
    province: '上海市',
    city: '上海市',
    district: '徐汇区',
    citycode: 0,
    adcode: 310104,
    formatted_address: '上海市徐汇区',
    address: '天平路168号',
    address_name: '梧桐里小区',
    location: '121.4367,31.2013',
    buildingnumber: '6号楼502室',
    platform: 1,
  },
  {
    id: 2,
    user_id: 1,
    name: '林阿姨',
    mobile: '13800138066',
    default: 0,
    country: '中国',
    province: '浙江省',
    city: '杭州市',
    district: '西湖区',
    citycode: 0,
    adcode: 330106,
    formatted_address: '浙江省杭州市西湖区',
    address: '文三路298号',
    address_name: '翠苑新村',
    location: '120.13,30.279',
    buildingnumber: '2幢3单元401室',
    platform: 1,
  },
  {
    id: 3,
    user_id: 1,
    name: '林小满',
    mobile: '13800138000',
    default: 0,
    country: '中国',
    province: '上海市',
    city: '上海市',
    district: '静安区',
    citycode: 0,
    adcode: 310106,
    formatted_address: '上海市静安区',
    address: '康定路1018号',
    address_name: '万和创意园',
    location: '121.441,31.234',
    buildingnumber: '',
    platform: 1,
  },
  {
    id: 4,
    user_id: 1,
    name: '外婆',
    mobile: '13907220516',
    default: 0,
    country: '中国',
    province: '湖北省',
    city: '仙桃市',
    district: '',
    citycode: 0,
    adcode: 429004,
    formatted_address: '湖北省仙桃市',
    address: '沔阳大道56号',
    address_name: '江畔家园',
    location: '113.454,30.363',
    buildingnumber: '9栋102室',
    platform: 1,
  },
]

// Runs once, on import, with its own copy of the seeds. Addresses that users add later don't get
// onto the map through this call.
putOnMap(seededAddresses())

/** The users' address books. */
export const addresses = state(seededAddresses)

/** Makes this address the only default in the user's address book. */
export function setDefault(address: SavedAddress, book = addresses()) {
  // Compares objects, not ids: the address has to be the stored object itself. A copy with the
  // same id would leave the user without a default. Addresses of other users keep theirs.
  for (const other of book) if (other.user_id === address.user_id) other.default = other === address ? 1 : 0
}

/**
 * An id that belongs to someone else gives undefined, just like an unknown one.
 */
export const ownAddress = (user: { id: number }, id: number) =>
  addresses().find((address) => address.id === id && address.user_id === user.id)

/** Returns an address without the server's own fields. */
export const addressRecord = ({ user_id: _, ...address }: SavedAddress): app.SavedAddress => address

/** Returns the address that bookings use unless the user chooses another one. */
export function defaultAddress(user: { id: number }): app.SavedAddress | undefined {
  const ownAddresses = addresses().filter(({ user_id }) => user_id === user.id)
  // Without a default, the last address in the list is used: for user 1 that would be address 4. A
  // user without addresses gets undefined.
  const address = ownAddresses.find((address) => address.default) ?? ownAddresses.at(-1)
  return address && addressRecord(address)
}

/** Returns an address for an order, with only the fields that orders show. */
export const orderAddress = ({
  name,
  mobile,
  province,
  city,
  district,
  address,
  address_name,
  buildingnumber,
}: SavedAddress) => ({
  name,
  mobile,
  address: [...new Set([province, city, district, address])].filter(Boolean).join('/'),
  address_name,
  buildingnumber,
})
