import { AsyncLocalStorage } from 'node:async_hooks'
import type { WebSocket } from 'ws'
import { memoryInUse } from './memory'

/**
 * A world is one complete state of the platform. Everyone shares one, except browsers that bring a
 * cookie with the name of their own: browser tests run side by side that way.
 */
interface World {
  name: string
  states: Map<() => unknown, unknown>
  /** Planned steps with their timers. A step without one waits for `hurry`. */
  steps: Map<() => void, NodeJS.Timeout | undefined>
  sockets: Set<WebSocket>
  /** In seconds. Steps that are planned for later than that get no timer. */
  patience: number
}

/** In seconds; a timer for longer would run out at once. */
const LONGEST_TIMER = 2 ** 31 / 1000 - 1

const SHARED = 'shared'

/** More than browser tests run at once. Any guest can ask for another one, and each takes some megabytes. */
const MOST_WORLDS = 100

/** In the order of their last use. */
const worlds = new Map<string, World>()
const worldStorage = new AsyncLocalStorage<World>()

function markUsed(world: World) {
  worlds.delete(world.name)
  worlds.set(world.name, world)
}

/**
 * Whatever fills the memory: before all worlds end with this process, those go that were unused for longest, the more of
 * them the fuller it is. The shared one goes last, and begins anew, as it would after the end.
 */
function makeRoom() {
  const inUse = memoryInUse()
  if (inUse < 0.6) return
  const otherWorlds = [...worlds.values()].filter(({ name }) => name !== SHARED)
  const endedWorlds = otherWorlds.slice(0, Math.ceil(otherWorlds.length * 3 * (inUse - 0.5)))
  if (!otherWorlds.length && inUse > 0.8) endedWorlds.push(...worlds.values())
  if (endedWorlds.length)
    console.error(`The memory is full: ${otherWorlds.length ? 'worlds begin' : 'the platform begins'} anew`)
  endedWorlds.forEach(letGo)
}

export function inWorld<T>(name: string, run: () => T): T {
  makeRoom()
  const world: World = worlds.get(name) ?? {
    name,
    states: new Map(),
    steps: new Map(),
    sockets: new Set(),
    patience: LONGEST_TIMER,
  }
  markUsed(world)
  if (worlds.size > MOST_WORLDS) letGo([...worlds.values()].find((other) => other.name !== SHARED)!)
  return worldStorage.run(world, run)
}

/** Empties the world as well, since calls that are under way may hold it for a while. */
function letGo(world: World) {
  worlds.delete(world.name)
  world.states.clear()
  world.patience = -1
  for (const timer of world.steps.values()) clearTimeout(timer)
  for (const socket of world.sockets) socket.terminate()
}

/** Runs in every world, for what all of them have to share. */
export const inEachWorld = <T>(run: () => T): T[] =>
  Array.from(worlds.values(), (world) => worldStorage.run(world, run))

export const worldName = (cookies = '') => /(?:^|;\s*)world=([\w-]+)/.exec(cookies)?.[1] ?? SHARED

function currentWorld(): World {
  const world = worldStorage.getStore()
  if (!world) throw new Error('Server state is only there while a call or a step runs')
  return world
}

/** A connection ends with its world, which is in use for as long as the other side answers. */
export function holdSocket(socket: WebSocket) {
  const world = currentWorld()
  world.sockets.add(socket)
  socket.on('message', () => worlds.get(world.name) === world && markUsed(world))
  socket.on('close', () => world.sockets.delete(socket))
}

const stateReaders: (() => object)[] = []

/** Everything that this world keeps. */
export const allStates = () => stateReaders.map((read) => read())

export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype

/** The values with everything inside them, however deep it lies. */
export function withInner(values: unknown[]): unknown[] {
  const foundValues = new Set(values)
  for (const value of foundValues) {
    const holder = isRecord(value) ? Object.values(value) : value
    if (Array.isArray(holder) || holder instanceof Map) for (const inner of holder.values()) foundValues.add(inner)
  }
  return [...foundValues]
}

/** State that each world has for itself, made from the same seed when it is first asked for. */
export function state<T extends object>(seed: () => T): () => T {
  const read = () => {
    const { states } = currentWorld()
    let value = states.get(seed) as T | undefined
    if (!value) {
      value = seed()
      states.set(seed, value)
    }
    return value
  }
  stateReaders.push(read)
  return read
}

/** What the other side does after a while: a sitter accepts, staff approve. Answers how to call it off. */
export function later(seconds: number, step: () => void): () => void {
  const { steps, patience } = currentWorld()
  const run = () => {
    if (!steps.delete(run)) return
    clearTimeout(timer)
    try {
      step()
    } catch (error) {
      console.error('A planned step failed', error)
    }
  }
  const timer = seconds > patience ? undefined : setTimeout(run, seconds * 1000)
  timer?.unref()
  steps.set(run, timer)
  return () => {
    clearTimeout(timer)
    steps.delete(run)
  }
}

/** From now on only steps that are planned for at most so many seconds later happen by themselves. */
export const setPatience = (seconds: number) => void (currentWorld().patience = seconds)

/** Does at once what is planned for later. */
export function hurry() {
  for (const step of [...currentWorld().steps.keys()]) step()
}
