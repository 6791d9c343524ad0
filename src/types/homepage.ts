/** A user as others see them. */
export interface HomepageProfile {
  id: number
  nickname: string
  avatar: string
}
