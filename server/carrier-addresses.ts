/*
 * Holds one list with the start addresses of all carriers and narrows it to a single account. Both
 * the lookup and the check of an id go through the same filter by owner, so somebody else's
 * address is refused just like an unknown one. For example, user 2 may name address 3, but not
 * address 1.
 */
import type { SavedAddress } from './addresses'
import { refuse } from './call'
import type { Account } from './session'
import { state } from './world'

/** Where those who work for the platform start from: an address book apart from the one for their own orders. */
export const carrierAddresses = state((): SavedAddress[] => [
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
    adcode: '310104',
    formatted_address: '上海市徐汇区',
    address: '天平路168号',
    address_name: '梧桐里小区',
    location: '121.437,31.201',
    buildingnumber: '',
  },
  {
    id: 2,
    user_id: 1,
    name: '林小满',
    mobile: '13800138000',
    default: 0,
    country: '中国',
    province: '浙江省',
    city: '杭州市',
    district: '西湖区',
    citycode: 0,
    adcode: '330106',
    formatted_address: '浙江省杭州市西湖区',
    address: '文三路298号',
    address_name: '翠苑新村',
    location: '120.13,30.279',
    buildingnumber: '',
  },
  {
    id: 3,
    user_id: 2,
    name: '陈默',
    mobile: '13900139000',
    default: 1,
    country: '中国',
    province: '北京市',
    city: '北京市',
    district: '朝阳区',
    citycode: 0,
    adcode: '110105',
    formatted_address: '北京市朝阳区',
    address: '广渠路36号',
    address_name: '首城国际',
    location: '116.468,39.893',
    buildingnumber: '',
  },
])

/**
 * Compares the owner, not the address id: user 1 gets entries 1 and 2 of the seed, and a user
 * without entries gets an empty list.
 */
export const carrierAddressesOf = (user: Account) => carrierAddresses().filter(({ user_id }) => user_id === user.id)

/** An application names an address of the user's own book. */
export const checkCarrierAddress = (user: Account, id: number): number =>
  carrierAddressesOf(user).some((address) => address.id === id) ? id : refuse('地址不存在，请重新选择')
