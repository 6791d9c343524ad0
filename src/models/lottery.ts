/*
 * Turns a lottery into the layout of a grid with three cells on each side: prizes on the outer
 * cells and the draw button in the centre. `drawGrid` walks through `ring` and pairs each position
 * with the prize at the same index, so the order of `lottery.prize` decides where a prize appears.
 * Each prize's picture depends on its type alone, through `prizePicture`.
 */
import { appstc } from '@/common/images'
import type { DrawGridConfig, Lottery, LotteryPrizeType } from '@/types/lottery'

const pictures: Record<LotteryPrizeType, string> = {
  integral: '/raffle/coin_large.png',
  coupon: '/raffle/redpacket_1.png',
  noprize: '/raffle/smlie.png',
}

/**
 * A type without an entry in `pictures` gets the coupon picture, so the path is never `undefined`.
 */
export const prizePicture = (type: LotteryPrizeType) => appstc(pictures[type] ?? pictures.coupon)

/** The positions of the prizes around the button, clockwise from the top left corner. */
const ring = [
  [0, 0],
  [1, 0],
  [2, 0],
  [2, 1],
  [2, 2],
  [1, 2],
  [0, 2],
  [0, 1],
] as const

/** Returns the layout for these prizes. `width` is in px, `buttonTop` is the position of the button's text. */
export const drawGrid = (lottery: Lottery, width: number, buttonTop = '20%'): DrawGridConfig => ({
  width: `${width}px`,
  height: `${width}px`,
  blocks: [
    { padding: '10px', imgs: [{ src: appstc('/raffle/bg_turntable.png'), width: '100%', height: '100%' }] },
    { padding: '40px 10px 10px 10px' },
  ],
  prizes: ring.flatMap(([x, y], at) => {
    const prize = lottery.prize[at]
    // With fewer than eight prizes the remaining cells are left out, because `flatMap` drops empty
    // arrays. Prizes after the eighth are ignored.
    if (!prize) return []
    const { id, type, title, probability } = prize
    return {
      id,
      x,
      y,
      range: probability,
      background: '#fffce6',
      borderRadius: '10px',
      imgs: [{ src: prizePicture(type), width: '35%', top: '10%' }],
      fonts: [{ text: title, top: '65%', fontSize: 14, fontColor: 'rgba(243, 48, 48, 1)' }],
    }
  }),
  buttons: [
    {
      x: 1,
      y: 1,
      background: '#f9e07e',
      imgs: [{ src: appstc('/raffle/btn_cj.png'), width: '100%', height: '100%' }],
      fonts: [
        {
          text: '立即\n抽奖',
          top: buttonTop,
          fontSize: '18px',
          fontColor: 'rgba(176, 61, 34, 1.0)',
          wordWrap: false,
        },
        {
          text: `${lottery.lottery_consumes_points}积分`,
          top: '75%',
          fontSize: '12px',
          fontColor: 'rgba(176, 61, 34, 1.0)',
        },
      ],
    },
  ],
})
