/**
 * Holds the Chinese heading and description that the app shows beside a permission prompt, keyed
 * by Android permission name. `permissionTip` looks a name up exactly as written, so `CAMERA`
 * finds an entry and `android.permission.CAMERA` doesn't. The texts are constant, and some entries
 * share them.
 */
type Tip = [heading: string, description: string]

/**
 * Shared by the coarse, fine and mock location entries, so an edit here changes all three.
 */
const location: Tip = ['正在读取定位权限', '用于推送相关内容、添加服务地址。']
/**
 * Only for the two `ACCESS_` network entries; the `CHANGE_` entries have texts of their own.
 */
const network = '用于判断当前网络状态是否良好。'

/** The heading and description that explain each Android permission while the system asks for it. */
const tips: Record<string, Tip> = {
  ACCESS_COARSE_LOCATION: location,
  ACCESS_FINE_LOCATION: location,
  ACCESS_MOCK_LOCATION: location,
  ACCESS_NETWORK_STATE: ['正在读取网络状态权限', network],
  ACCESS_WIFI_STATE: ['正在读取WIFI网络状态信息权限    ', network],
  BIND_NOTIFICATION_LISTENER_SERVICE: ['正在读取通知权限    ', '用于发送即时消息。'],
  CALL_PHONE: ['正在读取拨打电话的权限    ', '用于联系伴宠师。'],
  CAMERA: ['正在读取相机权限', '用于修改个人头像/宠物头像、或者补充订单信息'],
  CHANGE_NETWORK_STATE: ['正在读取改变网络状态 ', '用于改变网络状态如是否能联网'],
  CHANGE_WIFI_STATE: ['正在读取允许改变WiFi状态权限', '用于改变WiFi状态'],
  FLASHLIGHT: ['正在读取使用闪光灯  权限', '用于改变闪光灯状态'],
  INTERNET: ['正在读取访问网络权限', '用于访问网络连接，可能产生GPRS流量'],
  MODIFY_AUDIO_SETTINGS: ['正在读取修改全局声音的权限', '用于修改全局音频设置'],
  READ_CONTACTS: ['正在读取通讯录权限', '用于读取用户联系人数据'],
  READ_LOGS: ['正在读取日志文件权限', '用于读取底层系统日志文件，排查问题'],
  READ_PHONE_STATE: ['正在读取允许读取手机状态的权限 ', '用于查看手机状态，检查应用可能会出现的问题。'],
  RECEIVE_BOOT_COMPLETED: ['正在读取接收到ACTION_BOOT_COMPLETED广播在系统完成启动', '用于开机自启'],
  RECORD_AUDIO: ['正在读取录制音频权限', '用于下单时上传录音文件'],
  VIBRATE: ['正在读取程序震动的权限', '用于接收消息时提醒用户。'],
  WAKE_LOCK: [
    '正在读取程序在手机屏幕关闭后后台进程仍然运行权限',
    '用于接收应用推送消息，避免错过订单消息及即时通讯消息。',
  ],
  WRITE_CONTACTS: ['正在读取写入联系人权限', '用于应用添加联系人'],
  READ_EXTERNAL_STORAGE: ['正在读取SD的内容', '用于访问设备上的照片、媒体内容和文件'],
  WRITE_EXTERNAL_STORAGE: ['正在读取向SD卡中写入内容权限', '用于应用写入外部存储'],
  WRITE_SETTINGS: ['正在读取程序读取或写入系统设置权限', '用于应用读取系统设置项'],
}

/**
 * The return type adds `undefined` because the index type of `tips` hides a missing name.
 * `showTip` relies on this to show nothing for a name without an entry.
 */
export const permissionTip = (permission: string): Tip | undefined => tips[permission]
