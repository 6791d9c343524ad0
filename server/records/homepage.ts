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

/** What somebody's home page knows, whether he or she has an account here or comes with the platform. */
interface Facts {
  /** Nothing when it is hidden, or was never told. */
  place?: { city: string; district: string; lng: number; lat: number }
  /** Years of keeping pets; nothing when never told. */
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

/** Facts about somebody's work; none for those who are neither sitters nor businesses. */
export const workOf = (id: number): Partial<SitterFacts> =>
  sitterFacts[id] ?? (ownShop(id) || carriers.some((carrier) => carrier.id === id) ? merchantFacts : {})

/** Where somebody offers to serve others. Addresses for a user's own orders are nobody else's business. */
function workAddressOf({ id }: Account) {
  const job = jobApplications().find(({ user_id, jobstatus }) => user_id === id && jobstatus === JobStatus.Registered)
  return workAddresses().find((address) => address.id === job?.address)
}

/** Without a `viewer` it tells only what everybody may know. */
export function factsOf(id: number, viewer?: { id: number }): Facts {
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

/** What lists of people show somebody as. */
export function divisionOf(id: number): PetDivision {
  const isSitter = id in sitterFacts || isOrderTaker(accountById(id))
  const { None, Sitter, Merchant, Both } = PetDivision
  if (workOf(id).isMerchant) return isSitter ? Both : Merchant
  return isSitter ? Sitter : None
}
