import { PetDivision, type FollowKind } from '@/types/follow'
import type { CourierHomepageProfile, Profile } from '@/types/homepage'

/** The name that the viewer has given somebody, or the nickname. */
export const shownName = (person: Pick<Profile, 'nickname' | 'remark'>) => person.remark?.name || person.nickname

/** Whether the account is gone, or hidden from others. */
export const isAbnormal = ({ id, status }: Pick<Profile, 'id' | 'status'>, isOwn = false) =>
  !id || (status === 'hidden' && !isOwn)

/** The town and district of somebody, '' when they were never told. */
export const placeOf = ({ address }: Pick<Profile, 'address'>) => (address ? `${address.city} ${address.district}` : '')

/** The badge for a sitter's points of credit, and its colour. */
export function creditLevel(points: number): { text: string; colour: 'good' | 'warn' | 'plain' } {
  if (points >= 90) return { text: '信用极好', colour: 'good' }
  return points >= 70 ? { text: '信用良好', colour: 'warn' } : { text: '信用一般', colour: 'plain' }
}

/** The tags on a sitter's home page. */
export const sitterTags = (sitter: CourierHomepageProfile): string[] =>
  [
    sitter.realnameauthentication !== 0 ? '实名认证' : '',
    ...sitter.jobList.map(({ title }) => title),
    sitter.businesstxt && '商家认证',
    sitter.courierservicetime1 && `服务${sitter.courierservicetime1}`,
    sitter.clearertime && `养宠${sitter.clearertime}`,
  ].filter(Boolean)

/** Whether the person works on the platform: everybody else is a user, who has no rating. */
export const hasWork = ({
  jobList,
  businesstxt,
  courierservicetime1,
}: Pick<CourierHomepageProfile, 'jobList' | 'businesstxt' | 'courierservicetime1'>) =>
  Boolean(jobList.length || businesstxt || courierservicetime1)

/** Which flag of a row says that the viewer follows that person, and which the other way round. */
export const followFlags = (type: FollowKind) =>
  type === 'fans'
    ? ({ mine: 'isfollow', theirs: 'isfollow1' } as const)
    : ({ mine: 'isfollow1', theirs: 'isfollow' } as const)

export function followText(isMine: number, isTheirs: number): string {
  if (isMine === 1) return isTheirs === 1 ? '互相关注' : '已关注'
  return isTheirs === 1 ? '回关' : '关注'
}

const { Sitter, Merchant, Both } = PetDivision

/** The roles of a person that a list shows. */
export const rolesOf = (division: PetDivision): string[] => [
  ...(division === Sitter || division === Both ? ['伴宠师'] : []),
  ...(division === Merchant || division === Both ? ['商家'] : []),
]
