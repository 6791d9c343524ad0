import { PetDivision, type FollowKind } from '@/types/follow'
import type { CourierHomepageProfile, Profile } from '@/types/homepage'

/** Returns the viewer's own name for a person, or the nickname. */
export const shownName = (person: Pick<Profile, 'nickname' | 'remark'>) => person.remark?.name || person.nickname

/** Returns whether the account is closed, or hidden from others. */
export const isAbnormal = ({ id, status }: Pick<Profile, 'id' | 'status'>, isOwn = false) =>
  !id || (status === 'hidden' && !isOwn)

/** Returns the city and district of a person; empty if unknown. */
export const placeOf = ({ address }: Pick<Profile, 'address'>) => (address ? `${address.city} ${address.district}` : '')

/** Returns the badge for a sitter's credit score, and its colour. */
export function creditLevel(points: number): { text: string; colour: 'good' | 'warn' | 'plain' } {
  if (points >= 90) return { text: '信用极好', colour: 'good' }
  return points >= 70 ? { text: '信用良好', colour: 'warn' } : { text: '信用一般', colour: 'plain' }
}

/** Returns the tags on a sitter's home page. */
export const sitterTags = (sitter: CourierHomepageProfile): string[] =>
  [
    sitter.realnameauthentication !== 0 ? '实名认证' : '',
    ...sitter.jobList.map(({ title }) => title),
    sitter.businesstxt && '商家认证',
    sitter.courierservicetime1 && `服务${sitter.courierservicetime1}`,
    sitter.clearertime && `养宠${sitter.clearertime}`,
  ].filter(Boolean)

/** Returns whether the person works on the platform. Others have no rating. */
export const hasWork = ({
  jobList,
  businesstxt,
  courierservicetime1,
}: Pick<CourierHomepageProfile, 'jobList' | 'businesstxt' | 'courierservicetime1'>) =>
  Boolean(jobList.length || businesstxt || courierservicetime1)

/** Returns the fields of a list row: `mine` if the viewer follows the person, `theirs` for the other direction. */
export const followFlags = (type: FollowKind) =>
  type === 'fans'
    ? ({ mine: 'isfollow', theirs: 'isfollow1' } as const)
    : ({ mine: 'isfollow1', theirs: 'isfollow' } as const)

export function followText(isMine: number, isTheirs: number): string {
  if (isMine === 1) return isTheirs === 1 ? '互相关注' : '已关注'
  return isTheirs === 1 ? '回关' : '关注'
}

const { Sitter, Merchant, Both } = PetDivision

/** Returns the names of a person's roles. */
export const rolesOf = (division: PetDivision): string[] => [
  ...(division === Sitter || division === Both ? ['伴宠师'] : []),
  ...(division === Merchant || division === Both ? ['商家'] : []),
]
