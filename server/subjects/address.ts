import { $validate } from '../../src/common/validate'
import type { AddressRecord, RegionCity, RegionProvince } from '../../src/types/address'
import { nextId, ownRecord, paged, refuse, type Input } from '../base/call'
import { regions } from '../outside/map/regions'
import { addresses, setDefault, type SavedAddress } from '../records/address'
import type { Account } from '../records/account'
import type { Routes } from '../records/call'

/** Provinces with their cities, and these with their districts. Some cities have none. */
function regionTable(): RegionProvince[] {
  const provinces = new Map<string, Map<string, RegionCity>>()
  for (const { province, city, district } of regions) {
    const cities = provinces.get(province) ?? new Map<string, RegionCity>()
    provinces.set(province, cities)
    const row = cities.get(city) ?? { name: city }
    cities.set(city, row)
    if (district) (row.area ??= []).push({ name: district })
  }
  return [...provinces].map(([name, cities]) => ({ name, city: [...cities.values()] }))
}

/** What an app keeps beside the record isn't taken over. */
const readAddress = (data: Input): Omit<AddressRecord, 'id'> => ({
  name: data.text('name') || refuse('请填写联系人姓名'),
  mobile: $validate.isPhone(data.text('mobile')) ? data.text('mobile') : refuse('请输入正确的手机号码'),
  default: data.number('default') === 1 ? 1 : 0,
  country: data.text('country'),
  province: data.text('province'),
  city: data.text('city') || refuse('请选择地区'),
  district: data.text('district'),
  citycode: data.number('citycode'),
  adcode: data.text('adcode'),
  formatted_address: data.text('formatted_address'),
  address: data.text('address') || refuse('请填写详细信息'),
  address_name: data.text('address_name'),
  location: data.text('location'),
  buildingnumber: data.text('buildingnumber'),
  platform: data.number('platform'),
})

const bookOf = (user: Account) => addresses().filter(({ user_id }) => user_id === user.id)

function add(user: Account, data: Input): SavedAddress {
  const address = { ...readAddress(data), id: nextId(), user_id: user.id }
  addresses().push(address)
  return address
}

export const routes: Routes = {
  'GET /v1/vururada/common/area': regionTable,

  /** The default address comes first, then the newest. */
  'GET /v1/vururada/address/getaddress': ({ input, user }) =>
    paged(
      bookOf(user).sort((one, other) => other.default - one.default || other.id - one.id),
      input,
    ),
  'GET /v1/vururada/address/detail': ({ input, user }) =>
    ownRecord(addresses(), input.number('id'), user, '这个地址已从地址簿删除'),

  'POST /v1/vururada/address/address': ({ input, user }) => {
    const data = input.record('data') ?? refuse('请填写地址')
    const address =
      input.text('type') === 'edit'
        ? Object.assign(ownRecord(addresses(), data.number('id'), user), readAddress(data))
        : add(user, data)
    if (address.default === 1) setDefault(address)
    return address
  },
  'POST /v1/vururada/address/deladdress': ({ input, user }) => {
    const address = ownRecord(addresses(), input.number('id'), user)
    addresses().splice(addresses().indexOf(address), 1)
  },
}
