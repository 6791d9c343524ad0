/*
 * Checks that one failing row disappears while its neighbours stay, and that the error is logged
 * once.
 */
import { expect, it, vi } from 'vitest'
import { createApp, defineComponent, h } from 'vue'
import { ErrorBoundary, onBoundaryError } from './error-boundary'

it('leaves out only the incomplete row', () => {
  const failed = vi.spyOn(console, 'error').mockImplementation(() => undefined)
  const orders: { shop?: { shopname: string } }[] = [
    { shop: { shopname: '汪汪乐园' } },
    {},
    { shop: { shopname: '毛球洗护' } },
  ]
  const List = defineComponent(() => {
    onBoundaryError()
    // The second order has no `shop`, so its slot throws. Each row has its own boundary, which
    // confines the failure to that row.
    return () => orders.map(({ shop }) => h(ErrorBoundary, () => shop!.shopname))
  })
  const page = document.createElement('div')
  createApp(List).mount(page)
  expect(page.textContent).toBe('汪汪乐园毛球洗护')
  expect(failed).toHaveBeenCalledOnce()
})
