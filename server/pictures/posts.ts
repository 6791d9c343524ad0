import { paint } from './compose'

/** Pictures in posts, 400 × 500. Each scene is available for all pets and in several colours. */

const scenes: Record<string, (pet: string, tint: string) => string> = {
  eat: (pet, tint) => `room ${tint} plant, ${pet} 160 440 1.7 happy, bowl 306 430 1.2`,
  nap: (pet, tint) => `room ${tint} shelf, bed 200 408 2.5, ${pet} 164 420 1.3 lie asleep, snore 80 270`,
  play: (pet, tint) => `room ${tint} tower, ${pet} 160 440 1.7 happy, ball 318 428 0.9`,
  bath: (pet) => `bathroom, ${pet} 200 380 1.7 happy, tub 200 330 2.2, bubbles 200 180 0.9`,
  vet: (pet) => `clinic, ${pet} 170 440 1.7, pill 316 400 1.1`,
  birthday: (pet, tint) =>
    `studio ${tint}, ${pet} 150 450 1.7 happy, cake 300 400 1.3, star 340 90 0.4, heart 60 110 0.4`,
  travel: (pet, tint) => `street, ${pet} 130 450 1.6 happy, suitcase 296 400 1.4 ${tint}`,
  window: (pet, tint) => `room ${tint} plant, tower 280 350 2 #f3a9a9, ${pet} 130 450 1.5`,
  walk: (pet) => `park, ${pet} 200 450 1.6 walk happy`,
  train: (pet) => `park #ffe7c7 #9bd6b0, ${pet} 160 450 1.6 happy, cone 330 410 0.9, bone 300 240 0.5 -30 #e0a25e`,
}

const tints = ['#ffd9cf', '#d8f0e6', '#dcebf8', '#ffe6bf', '#e7e0f8', '#fbe3ee']

/** Draws the picture of a post. "cat3-nap-2" is the third cat asleep, in the third colour. */
export function post(name: string): string | undefined {
  const [, pet = '', scene = '', tint] = /^((?:cat|dog)[1-8])-(\w+)-([0-5])$/.exec(name) ?? []
  return Object.hasOwn(scenes, scene) ? paint(400, 500, scenes[scene]!(pet, tints[Number(tint)]!)) : undefined
}
