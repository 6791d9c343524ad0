/** Who has published a transport today. */
export interface RecentTransport {
  user: { avatar: string; nickname: string }
  /** In seconds. */
  createtime: number
}
