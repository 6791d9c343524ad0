import { AsyncLocalStorage } from 'node:async_hooks'
import type { WebSocket } from 'ws'
import { memoryInUse } from './memory'

/**
 * A world is one complete state of the platform. All browsers share one, except those with a cookie that names another.
 * This way, browser tests run in parallel.
 */
interface World {
  name: string
  states: Map<() => unknown, unknown>
  /** Planned steps with their timers. A step without a timer waits for `hurry`. */
  steps: Map<() => void, NodeJS.Timeout | undefined>
  sockets: Set<WebSocket>
  /** In seconds. Steps that are planned for later than this get no timer. */
  patience: number
}

/** In seconds. A longer timeout would fire immediately. */
const LONGEST_TIMER = 2 ** 31 / 1000 - 1

const SHARED = 'shared'

/**
 * More than the browser tests need at the same time. Any guest can create another world, and each takes some megabytes.
 */
const MOST_WORLDS = 100

/** The worlds, least recently used first. */
const worlds = new Map<string, World>()
const worldStorage = new AsyncLocalStorage<World>()

function markUsed(world: World) {
  worlds.delete(world.name)
  worlds.set(world.name, world)
}

/**
 * Removes the least recently used worlds when the memory is nearly full, before the process runs out of it. The fuller
 * the memory, the more worlds are removed. The shared world is removed last, and starts again from its seed.
 */
function freeMemory() {
  const inUse = memoryInUse()
  if (inUse < 0.6) return
  const otherWorlds = [...worlds.values()].filter(({ name }) => name !== SHARED)
  const endedWorlds = otherWorlds.slice(0, Math.ceil(otherWorlds.length * 3 * (inUse - 0.5)))
  if (!otherWorlds.length && inUse > 0.8) endedWorlds.push(...worlds.values())
  if (endedWorlds.length)
    console.error(`The memory is full: ${otherWorlds.length ? 'worlds begin' : 'the platform begins'} anew`)
  endedWorlds.forEach(removeWorld)
}

export function inWorld<T>(name: string, run: () => T): T {
  freeMemory()
  const world: World = worlds.get(name) ?? {
    name,
    states: new Map(),
    steps: new Map(),
    sockets: new Set(),
    patience: LONGEST_TIMER,
  }
  markUsed(world)
  if (worlds.size > MOST_WORLDS) removeWorld([...worlds.values()].find((other) => other.name !== SHARED)!)
  return worldStorage.run(world, run)
}

/** Removes a world. Also empties it, because running requests may refer to it for a while. */
function removeWorld(world: World) {
  worlds.delete(world.name)
  world.states.clear()
  world.patience = -1
  for (const timer of world.steps.values()) clearTimeout(timer)
  for (const socket of world.sockets) socket.terminate()
}

/** Runs a function in every world, for resources that all worlds share. */
export const inEachWorld = <T>(run: () => T): T[] =>
  Array.from(worlds.values(), (world) => worldStorage.run(world, run))

export const worldName = (cookies = '') => /(?:^|;\s*)world=([\w-]+)/.exec(cookies)?.[1] ?? SHARED

function currentWorld(): World {
  const world = worldStorage.getStore()
  if (!world) throw new Error('Server state is only there while a call or a step runs')
  return world
}

/** Closes a connection when its world is removed. Messages from the client keep the world in use. */
export function trackSocket(socket: WebSocket) {
  const world = currentWorld()
  world.sockets.add(socket)
  socket.on('message', () => worlds.get(world.name) === world && markUsed(world))
  socket.on('close', () => world.sockets.delete(socket))
}

const stateReaders: (() => object)[] = []

/** Returns the complete state of this world. */
export const allStates = () => stateReaders.map((read) => read())

export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype

/** Returns the values together with all values nested in them. */
export function withNestedValues(values: unknown[]): unknown[] {
  const foundValues = new Set(values)
  for (const value of foundValues) {
    const children = isRecord(value) ? Object.values(value) : value
    if (Array.isArray(children) || children instanceof Map)
      for (const inner of children.values()) foundValues.add(inner)
  }
  return [...foundValues]
}

/** Defines state that each world has its own copy of. It is created from the seed at the first access. */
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

/** Plans a step of the other side, such as a sitter who accepts an order. Returns a function that cancels it. */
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

/** Makes all steps that are planned for later than this many seconds wait for `hurry`. */
export const setPatience = (seconds: number) => void (currentWorld().patience = seconds)

/** Runs all planned steps immediately. */
export function hurry() {
  for (const step of [...currentWorld().steps.keys()]) step()
}
