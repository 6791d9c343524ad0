import type { AddressRecord } from '../../src/types/address'
import { state } from '../base/world'
import { putOnMap } from '../outside/map/ground'

export interface SavedAddress extends AddressRecord {
  id: number
  user_id: number
}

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
    adcode: '310104',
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
    adcode: '330106',
    formatted_address: '浙江省杭州市西湖区',
    address: '文三路298号',
    address_name: '翠苑新村',
    location: '120.13,30.279',
    buildingnumber: '2幢3单元401室',
    platform: 1,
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
    buildingnumber: '3号楼1106室',
    platform: 1,
  },
]

putOnMap(seededAddresses())

/** The users' address books. */
export const addresses = state(seededAddresses)
