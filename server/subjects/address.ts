/*
 * Serves the table of regions and two address books, one for customers' addresses and one for work
 * addresses. `bookRoutes` builds the same four endpoints for each book, which differ only in path
 * and store. Requests for a single address go through `ownRecord`, which ties it to the user, and
 * sent data goes through `readAddress` before it is saved. Adding or editing may then call
 * `setDefault` on the whole book.
 */
import { $validate } from '../../src/common/validate'
import type { AddressRecord, RegionCity, RegionProvince } from '../../src/types/address'
import { nextId, ownRecord, pageOf, refuse, type Input } from '../base/call'
import { regions } from '../outside/map/regions'
import { addresses, setDefault, addressRecord, type SavedAddress } from '../records/address'
import type { Routes } from '../records/call'
import { refuseFlood } from '../records/flood'
import { workAddresses } from '../records/work-address'

/** Returns all provinces with their cities and districts. Some cities have no districts. */
function regionTable(): RegionProvince[] {
  // Cities are kept per province, so equal city names in two provinces stay apart. A map also
  // keeps the order in which names first appear in `regions`.
  const provinces = new Map<string, Map<string, RegionCity>>()
  for (const { province, city, district } of regions) {
    const cities = provinces.get(province) ?? new Map<string, RegionCity>()
    provinces.set(province, cities)
    const row = cities.get(city) ?? { name: city }
    cities.set(city, row)
    // `area` is created with the first district. A city such as 仙桃市, which has none, stays `{
    // name: '仙桃市' }`.
    if (district) (row.area ??= []).push({ name: district })
  }
  return [...provinces].map(([name, cities]) => ({ name, city: [...cities.values()] }))
}

/** Reads only these fields, whatever else the request contains. */
const readAddress = (form: Input): Omit<AddressRecord, 'id'> => ({
  name: form.text('name') || refuse('请填写联系人姓名'),
  mobile: $validate.isPhone(form.text('mobile')) ? form.text('mobile') : refuse('请输入正确的手机号码'),
  default: form.number('default') === 1 ? 1 : 0,
  country: form.text('country'),
  province: form.text('province'),
  city: form.text('city') || refuse('请选择地区'),
  district: form.text('district'),
  citycode: form.text('citycode'),
  adcode: form.text('adcode'),
  formatted_address: form.text('formatted_address'),
  address: form.text('address') || refuse('请填写详细信息'),
  address_name: form.text('address_name'),
  location: form.text('location'),
  buildingnumber: form.text('buildingnumber'),
  platform: form.number('platform'),
})

/** Returns the endpoints of an address book. */
const bookRoutes = (path: `/${string}`, book: () => SavedAddress[]): Routes => ({
  /** The default address comes first, then the newest. */
  [`GET ${path}/getaddress` as const]: ({ input, user }) =>
    pageOf(
      book()
        .filter((row) => row.user_id === user.id && (input.number('default') !== 1 || row.default === 1))
        .sort((one, other) => other.default - one.default || other.id - one.id),
      input,
      addressRecord,
    ),
  // The last argument replaces the message for an address that can't be found.
  [`GET ${path}/detail` as const]: ({ input, user }) =>
    addressRecord(ownRecord(book(), input.number('id'), user, '这个地址已从地址簿删除')),

  // Adds or edits, depending on `type`: anything but 'edit' adds a new address, even if the data
  // contains an id.
  [`POST ${path}/address` as const]: ({ input, user }) => {
    refuseFlood(user, 'address')
    const data = input.record('data') ?? refuse('请填写地址')
    const isEdit = input.text('type') === 'edit'
    // False when adding, so that the `||` below falls through to a new row with a fresh id and the
    // user's own id.
    const knownAddress = isEdit && ownRecord(book(), data.number('id'), user)
    // `readAddress` finishes before anything is assigned, so a refused field leaves a saved
    // address unchanged. An edit changes the stored object in place and needs no write back.
    const address = Object.assign(knownAddress || { id: nextId(), user_id: user.id }, readAddress(data))
    // Bookings start with the default address, so a user without one gets this address as the default.
    const hasDefault = book().some((row) => row.user_id === user.id && row.default === 1)
    // The row has to be in the book before `setDefault` gets that book.
    if (!knownAddress) book().push(address)
    // A first address sent with `default` 0 still becomes the default, while a second one with 0
    // doesn't. An edit changes the default only if it asks for it.
    if (address.default === 1 || (!knownAddress && !hasDefault)) setDefault(address, book())
    return addressRecord(address)
  },
  [`POST ${path}/deladdress` as const]: ({ input, user }) => {
    const address = ownRecord(book(), input.number('id'), user)
    // `indexOf` needs the stored object itself, since -1 would make `splice` remove the last
    // address. If the default is deleted, no other takes its place until the user adds or chooses
    // one.
    book().splice(book().indexOf(address), 1)
  },
})

/**
 * The books are passed as functions and read on each request, not once when the routes are built.
 */
export const routes: Routes = {
  'GET /v1/vururada/common/area': regionTable,
  ...bookRoutes('/v1/vururada/address', addresses),
  ...bookRoutes('/v1/rededa/courier/address', workAddresses),
}
