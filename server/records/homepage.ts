import { jobTitles } from '../../src/models/jobs'
import type { AccountSwitches } from '../../src/types/account'
import { PetDivision } from '../../src/types/follow'
import { JobStatus } from '../../src/types/jobs'
import { DAY, now } from '../base/time'
import { regions } from '../outside/map/regions'
import { memberPlaces, sitterFacts, type SitterFacts } from '../seeds/people'
import { accountById, type Account } from './account'
import { defaultAddress } from './address'
import { isOrderTaker, jobApplications, jobsOf } from './jobs'
import { carriers, members } from './people'
import { ownShop } from './shop'
import { workAddresses } from './work-address'

/** Facts that home pages show about a person, who may be a user with an account or one of the seeded people. */
interface PersonFacts {
  /** Undefined if the place is hidden or unknown. */
  place?: { city: string; district: string; lng: number; lat: number }
  /** How many years the person has had pets; undefined if unknown. */
  keeps?: number
  joinedAt: number
  isHidden: boolean
  isVerified: boolean
  jobs: string[]
  /** The person's own settings of what others may see. */
  switches: Pick<AccountSwitches, 'isfocusfan' | 'ispersonaldynamic' | 'isshowyearcost'>
}

const NOTHING_SHOWN = { isfocusfan: 0, ispersonaldynamic: 0, isshowyearcost: 0 } as const

const placeOf = (code?: string) => regions.find(({ adcode }) => adcode === code)
const titlesOf = (jobs: number[]) => jobs.map((job) => jobTitles[job] ?? '')

const merchantFacts = { points: 93, isVerified: true, isMerchant: true }

/** Returns facts about a person's work. Empty for people who are neither sitters nor merchants. */
export const workOf = (id: number): Partial<SitterFacts> =>
  sitterFacts[id] ?? (ownShop(id) || carriers.some((carrier) => carrier.id === id) ? merchantFacts : {})

/** Returns the address at which the user offers services. Addresses for the user's own orders stay private. */
function workAddressOf({ id }: Account) {
  const job = jobApplications().find(({ user_id, jobstatus }) => user_id === id && jobstatus === JobStatus.Registered)
  return workAddresses().find((address) => address.id === job?.address)
}

/** Returns the facts that `viewer` may know about a person; without a viewer, those that everybody may know. */
export function factsOf(id: number, viewer?: { id: number }): PersonFacts {
  const account = accountById(id)
  if (account) {
    const { kejcrmuser, jointim, status, switches } = account
    const isHidden = status !== 'normal'
    const address = viewer?.id === id ? defaultAddress(account) : isHidden ? undefined : workAddressOf(account)
    return {
      place: placeOf(String(address?.adcode)),
      keeps: kejcrmuser.clearertime ? new Date().getFullYear() - Number(kejcrmuser.clearertime) : undefined,
      joinedAt: Date.parse(jointim) / 1000,
      isHidden,
      isVerified: kejcrmuser.realnameauthentication === 1,
      jobs: titlesOf(
        jobsOf(account).flatMap((job) => (job.certification && job.jobstatus === JobStatus.Registered ? job.id : [])),
      ),
      switches: isHidden ? NOTHING_SHOWN : switches,
    }
  }
  const work = workOf(id)
  const at = members.findIndex((member) => member.id === id)
  return {
    place: work.hidesAddress ? undefined : placeOf(work.adcode ?? memberPlaces[at % memberPlaces.length]),
    keeps: work.keeps ?? (at % 3 > 0 ? at % 9 : undefined),
    joinedAt: now() - (90 + ((id * 53) % 900)) * DAY,
    isHidden: false,
    isVerified: Boolean(work.isVerified),
    jobs: titlesOf(work.jobs ?? []),
    switches: { isfocusfan: at % 7 === 3 ? 0 : 1, ispersonaldynamic: at % 11 === 5 ? 0 : 1, isshowyearcost: 0 },
  }
}

/** Returns whether lists of people show a person as a sitter, a merchant, both or neither. */
export function divisionOf(id: number): PetDivision {
  const isSitter = id in sitterFacts || isOrderTaker(accountById(id))
  const { None, Sitter, Merchant, Both } = PetDivision
  if (workOf(id).isMerchant) return isSitter ? Both : Merchant
  return isSitter ? Sitter : None
}
