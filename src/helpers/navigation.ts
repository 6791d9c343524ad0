/*
 * Builds page addresses from ids and hands them to the page functions. Those that go through
 * `auth` send a user without a token to the login page instead of the one asked for. `main.ts`
 * spreads this object over Vue's global properties, so its functions call one another through
 * `navigation`, not `this`.
 */
import { OfficialId } from '@/models/article'
import { address, open, relaunch } from '@/platform/pages'
import { toast } from '@/platform/ui'
import type { HomepageKind, Id } from '@/types/common'
import type { Advert } from '@/types/config'
import type { Given } from '@/types/given'
import { $vururada } from './vururada'

/** Functions that open the app's common pages. Every template can use them. */

const { auth } = $vururada

export const navigation = {
  /** Type 3, `OrderType.Sitter`, is a sitter's own service. All others are services of the platform. */
  onpetGoods: (id: Id, type?: Id) =>
    open(
      address(Number(type) === 3 ? '/pages/user/homepage/courier/serviceindex' : '/pages/petservices/product/goods', {
        id,
      }),
    ),

  tvmorderDetails: (id: Id) => open(address('/pages/petservices/servicesorder/details', { id })),
  tvmordercourierDetails: (id: Id) => open(address('/pages/petservices/servicesorder/details', { id, yearcard: 0 })),
  tvmorderTransportDetails: (id: Id) => open(address('/pages/petservices/servicesorder/transport_details', { id })),
  tvmorderintegralDetails: (id: Id) => open(address('/pages/user/signin/order_details', { id })),
  ontvmLogistics: (id: Id) => open(address('/pages/petservices/servicesorder/logistics', { id })),

  /** The pages for group purchases also show the goods of shops. */
  onGoods: (id: Id) => open(address('/pages/apps/groups/goods', { id })),
  orderDetails: (id: Id) => open(address('/pages/apps/groups/order/details', { id })),
  onLogistics: (id: Id) => open(address('/pages/apps/groups/order/logistics', { id })),

  onShop: (id: Id) => open(address('/pages/shoppets/index', { id })),
  onShopGoods: (id: Id) => open(address('/pages/shoppets/product/list', { shop_id: id })),

  // Without goods the chat opens even for users who aren't logged in. With goods it requires a
  // login.
  tvmtoChat: (goods?: Given['goods']) =>
    goods ? auth('/pages/petservices/service', { goods }) : open('/pages/petservices/service'),
  /** Customer service handles the chats for all shops. */
  toChat: (_shop: Id, goods?: Given['goods']) => auth('/pages/user/service', { goods }),

  // The title alone selects the privacy text. The caller's `id` is ignored then, so it may be
  // undefined.
  onDetails: (id: Id | undefined, title: string) =>
    title === '隐私保护'
      ? navigation.onOfficialText(OfficialId.Privacy, title)
      : open(address('/pages/article/details', { id }), { title }),
  // Official texts have their own numbering: 37 is the privacy text here, but an article about
  // fraud in `onDetails`. An id therefore has to go to the function for its kind of text.
  onOfficialText: (id: Id, title: string) => open(address('/pages/article/tvm-official-catefory', { id }), { title }),
  ontvmhelpDetails: (id: Id, title: string) => navigation.onDetails(id, title),
  onSysDetails: (id: Id, title: string) => open(address('/pages/article/sys_details', { id }), { title }),
  onRule: (id: Id, title: string) => open(address('/pages/article/rule', { id }), { title }),

  /** Opens the page that an advert links to, or the advert's own text. */
  onAdvert: ({ id, url }: Pick<Advert, 'id' | 'url'>) =>
    url && !/^https?:\/\/./.test(url) ? relaunch(url) : open(address('/pages/article/advert', { id })),

  onLive: (id: Id) => auth(address('/pages/apps/find/details/live', { id })),
  onFind: (post: { id: Id; type?: string; live_id?: Id }, toComments = false) => {
    // A live post opens by its `live_id`, not by the `id` of the post. `toComments` has no effect
    // on live and video posts.
    if (post.type === 'live') return navigation.onLive(post.live_id ?? '')
    if (post.type === 'video') return open(address('/pages/apps/find/details/video', { id: post.id }))
    return open(
      address('/pages/apps/find/details/details', { id: post.id, afferent: toComments ? 'comments' : undefined }),
    )
  },

  /** Opens the chat with a user (0) or a sitter (1). */
  onPersonChat: (
    { id, nickname: name, avatar }: { id: Id; nickname: string; avatar: string },
    homepagetype: HomepageKind,
  ) =>
    auth(address('/pages/petservices/servicesorder/logistics', { service_id: id, homepagetype }), {
      partner: { name, avatar },
    }),

  /** `type` is a `HomepageKind`. */
  onHomePage: (_event: unknown, type: Id, id: Id, anonymous: Id = 0) => {
    // Comes before the lookup, so the home page of an anonymous user doesn't open. `Number`
    // accepts '1' as well as 1. Of the types, 1 gives `courier/index`, while 3 finds no page and
    // nothing happens.
    if (Number(anonymous) === 1) return toast('该用户已匿名')
    const page = ['user/index', 'courier/index', 'user/index_own'][Number(type)]
    if (page) auth(address(`/pages/user/homepage/${page}`, { id }))
  },
}
