/*
 * Runs the card store with the real API functions over a stubbed `fetch`, so the tests also cover
 * how responses are converted. `answers` holds the data of each endpoint under the last part of
 * its path and stays filled from test to test, while `asked` records the requests and is reset.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { events } from '@/common/events'
import { endSession } from '@/common/session'
import { useUser } from './user'
import { useUsercard } from './usercard'

vi.mock('@/platform/ui', () => ({ loading: () => () => {} }))

const answers: Record<string, unknown> = {}
const asked = vi.fn()

beforeEach(() => {
  setActivePinia(createPinia())
  asked.mockReset()
  vi.stubGlobal('fetch', (address: string) => {
    const { pathname, searchParams } = new URL(address, location.href)
    const path = pathname.split('/').at(-1)!
    asked(path, Object.fromEntries(searchParams))
    const answer = answers[path]
    // A text stands for a response without data: '暂无数据' gives the code 1, that message and `null`
    // as data.
    const body = typeof answer === 'string' ? { msg: answer, data: null } : { msg: 'ok', data: answer }
    return Promise.resolve(Response.json({ code: 1, ...body }))
  })
})

describe('service cards', () => {
  it('have an annual card while the server returns one', async () => {
    const cards = useUsercard()
    answers.getYearCard = { id: 4, discount: 0.9 }
    await cards.getyearcard()
    expect(cards.isyearcard).toBe(true)
    answers.getYearCard = '您还没有开通年卡'
    await cards.getyearcard()
    expect([cards.isyearcard, cards.yearcardObj]).toEqual([false, {}])
  })

  it('load the city level of the address with the count cards', async () => {
    const cards = useUsercard()
    answers.getRededaSiteCity = { level: 2 }
    // The entry without an id is expected to be dropped, and the text '112,5' to become [112, 5].
    answers.getusercard = { data: [{ id: 101, level: 2, goods_sku_id: '112,5' }, { level: 2 }] }
    // Without an address the city level isn't requested, and only the count cards are loaded.
    await cards.getkejcrmsitecity({ address_id: '' })
    expect(asked.mock.calls).toEqual([['getusercard', { type: '1' }]])
    await cards.getkejcrmsitecity({ address_id: 8 })
    expect(asked).toHaveBeenCalledWith('getRededaSiteCity', { cityid: '', address_id: '8' })
    expect(cards.currentcity_level).toBe(2)
    expect(cards.categorylist).toMatchObject([{ id: 101, level: 2, goods_sku_id: [112, 5] }])
  })

  it('emit an event after loading the credits of a user, and end with the session', async () => {
    const updated = vi.fn()
    events.on('updateData', updated)
    const cards = useUsercard()
    // For a visitor the action returns before both the request and the event.
    await cards.getusedInfo()
    expect([asked.mock.calls.length, updated.mock.calls.length]).toEqual([0, 0])
    useUser().$patch({ isLogin: true })
    answers.stayServiceList = '暂无数据'
    await cards.getusedInfo()
    expect([cards.tobeusedlist, updated.mock.calls.length]).toEqual([[], 1])
    answers.stayServiceList = [{ id: 1 }]
    await cards.getusedInfo()
    expect(cards.tobeusedlist).toHaveLength(1)
    // Ending the session runs the reset that the card store has registered.
    endSession()
    expect(cards.tobeusedlist).toEqual([])
  })
})
