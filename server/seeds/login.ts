/*
 * Makes up the devices and past logins of user 1. Both lists draw on the same two devices, whose
 * ids are created once when the module loads, so a login can be matched to its device by
 * `deviceId`. Times are computed at each call.
 */
import { randomUUID } from 'node:crypto'
import { DAY, HOUR, now } from '../base/time'

/** Devices with random ids, so that nobody can impersonate them. */
const phone = { deviceId: randomUUID(), deviceModel: 'HUAWEI Mate 60 Pro' }
const tablet = { deviceId: randomUUID(), deviceModel: 'Xiaomi Pad 6' }

const secondsAgo = (seconds: number) => now() - seconds

/** Returns older devices of the first user. */
export const seededDevices = () =>
  [
    { ...phone, seconds: 9 * DAY + 5 * HOUR },
    { ...tablet, seconds: 46 * DAY + 2 * HOUR },
  ].map(({ seconds, ...device }, index) => ({
    id: index + 1,
    user_id: 1,
    token: randomUUID(),
    updatetime: secondsAgo(seconds),
    ...device,
  }))

/**
 * Newest first, which the ids in `seededLogins` rely on.
 */
const logins: [days: number, device: typeof phone, region: string, district: string][] = [
  [9, phone, '上海市', '徐汇区'],
  [16, phone, '上海市', '徐汇区'],
  [24, phone, '杭州市', '西湖区'],
  [25, phone, '杭州市', '西湖区'],
  [38, phone, '上海市', '静安区'],
  [46, tablet, '上海市', '徐汇区'],
  [61, phone, '上海市', '徐汇区'],
  [74, tablet, '上海市', '徐汇区'],
  [90, phone, '苏州市', '姑苏区'],
  [118, phone, '上海市', '浦东新区'],
  [147, tablet, '上海市', '徐汇区'],
  [203, phone, '上海市', '徐汇区'],
  [266, phone, '上海市', '徐汇区'],
]

/**
 * The newest login gets the highest id, 13. The index adds 0 to 10 hours to vary the times, too
 * little to change the order of days.
 */
export const seededLogins = () =>
  logins.map(([days, { deviceId }, region, district], index) => ({
    id: logins.length - index,
    user_id: 1,
    deviceId,
    region,
    location: `${region} ${district}`,
    updatetime: secondsAgo(days * DAY + ((index * 7) % 11) * HOUR),
  }))
