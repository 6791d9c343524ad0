import type { ChatBody, ChatContents } from '../../src/types/chat'
import { isOnHost } from '../../src/common/own-host'
import type { Input } from '../base/call'
import { ownFile, ownPicture } from '../base/uploads'
import type { Call } from './call'

/** The types of messages that users can send. Only the platform sends all others. */
type Written = 'text' | 'img' | 'voice' | 'video' | 'position' | 'goods' | 'order'

export const LONGEST_MESSAGE = 2000

/**
 * Returns the path of a card's picture on the CDN, without the host, whose name may differ on other phones. Pictures on
 * other hosts are left out, because those hosts would learn who looks at them.
 */
const cardPicture = (url: string, { origin }: Call) =>
  isOnHost([origin], url) ? url.replace(/^https?:\/\/[^/]+(\/cdn)?/i, '') : ''

function card(content: Input, call: Call): ChatContents['goods'] {
  const [price = ''] = /^\d+(\.\d+)?$/.exec(content.text('price')) ?? []
  const url = cardPicture(content.text('url'), call)
  const isgroups = content.number('isgroups') === 1 ? 1 : undefined
  return { id: content.number('id'), text: content.text('text'), url, price, isgroups }
}

const readers: { [Kind in Written]: (content: Input, call: Call) => ChatContents[Kind] } = {
  text: (content) => ({ text: content.text('text', LONGEST_MESSAGE, '消息') }),
  img: (content, { user }) => ({
    url: ownPicture(user, content.text('url')),
    w: content.number('w'),
    h: content.number('h'),
  }),
  voice: (content, { user }) => ({
    url: ownFile(user, content.text('url')),
    length: content.number('length'),
  }),
  video(content, { user }) {
    const meta = content.record('videoinfo')?.record('videoPreviewPlayMeta')?.record('meta')
    return {
      thumb_url: ownPicture(user, content.text('thumb_url')),
      driveId: content.text('driveId'),
      fileId: content.text('fileId'),
      ...(meta && { videoinfo: { videoPreviewPlayMeta: { meta: { duration: meta.number('duration') } } } }),
    }
  },
  position: (content) => ({ address: content.text('address'), position: content.text('position') }),
  goods: card,
  order: (content, call) => ({ ...card(content, call), order_no: content.text('order_no') }),
}

export const isWritten = (type: string): type is Written => Object.hasOwn(readers, type)

/** Reads a message field by field, because other users will get it. */
export function readBody(call: Call, name: string): ChatBody | undefined {
  const body = call.input.record(name)
  const content = body?.record('content')
  const type = body?.text('type') ?? ''
  if (!content || !isWritten(type)) return undefined
  const message = { type, content: readers[type](content, call) } as ChatBody
  return message.type === 'text' && !message.content.text ? undefined : message
}
