/*
 * Checks the addresses that `oss` builds for stored, remote, signed, embedded and missing
 * pictures.
 */
import { expect, test } from 'vitest'
import { config } from '@/config'
import { appstc, oss } from './images'

const chain = '?x-oss-process=image/auto-orient,1/interlace,1/format,jpg/quality,q_90/sharpen,50'

// The default scale triples the sides: 120 becomes `w_360` and 200 becomes `h_600`, while a side
// of 0 is left out. Remote pictures get the chain without a resize step, and an address with a
// query stays as it is.
test.each([
  [oss('/uploads/cat.jpg'), `${config.cdnurl}/uploads/cat.jpg${chain}/resize,m_mfit,w_360,h_360`],
  [oss('/uploads/cat.jpg', 0, 200), `${config.cdnurl}/uploads/cat.jpg${chain}/resize,m_mfit,h_600`],
  [oss('/uploads/cat.mp4', 0, 0, 1, 'video'), `${config.cdnurl}/uploads/cat.mp4`],
  [oss('https://cdn.example.com/cat.jpg'), `https://cdn.example.com/cat.jpg${chain}`],
  [oss('https://cdn.example.com/cat.jpg?Signature=a'), 'https://cdn.example.com/cat.jpg?Signature=a'],
  [oss('data:image/png;base64,AA=='), 'data:image/png;base64,AA=='],
  [oss('', 52, 52, 1, 'transparent'), ''],
  [oss(null, 52, 52, 1, 'avatar'), appstc('/common/mine_def_touxiang_3x.png')],
  [oss(undefined), appstc('/common/img_default3x.png')],
])('%s', (address, expected) => expect(address).toBe(expected))
