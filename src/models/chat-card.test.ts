/*
 * Runs `cardTarget` over a table whose rows hold the expected target, then the card fields that
 * decide it.
 */
import { expect, test } from 'vitest'
import type { OrderCardBody } from '@/types/chat'
import { OrderState } from '@/types/order'
import { cardTarget, type CardTarget } from './chat-card'

/**
 * The texts stay empty because the target depends only on `type`, `isComment` and `orderstate`.
 * Rows leave out `orderstate` where it isn't read: it matters only for a finished service with
 * `isComment` 0.
 */
const content = { title: '', content: '', tocontent: '' }

test.each<[CardTarget | undefined, Partial<OrderCardBody>]>([
  ['comment', { type: 'serviceFinishToUser', isComment: 0, orderstate: OrderState.Completed }],
  ['confirm', { type: 'serviceFinishToUser', isComment: 0, orderstate: OrderState.Served }],
  ['look', { type: 'serviceFinishToUser', isComment: 1, orderstate: OrderState.Completed }],
  [undefined, { type: 'serviceFinishToUser', isComment: 2, orderstate: OrderState.Completed }],
  ['times', { type: 'ordermodifiedservicetouser', isComment: 0 }],
  ['order', { type: 'ordermodifiedservicetouser', isComment: 2 }],
  ['look', { type: 'commentToCourier' }],
  ['order', { type: 'refuseServiceDateToCourier' }],
])('a card opens %s: %o', (target, card) => {
  expect(cardTarget({ content, order_id: 1, ...card } as OrderCardBody)).toBe(target)
})
