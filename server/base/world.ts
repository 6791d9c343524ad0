import { AsyncLocalStorage } from 'node:async_hooks'

/**
 * A world is one complete state of the platform. Everyone shares one, except browsers that bring a
 * cookie with the name of their own: browser tests run side by side that way.
 */
interface World {
  name: string
  states: Map<() => unknown, unknown>
  steps: Set<() => void>
  /** What takes more seconds waits until it is hurried. */
  patience: number
}

const worlds = new Map<string, World>()
const current = new AsyncLocalStorage<World>()

export function inWorld<T>(name: string, run: () => T): T {
  let world = worlds.get(name)
  if (!world) {
    world = { name, states: new Map(), steps: new Set(), patience: Infinity }
    worlds.set(name, world)
  }
  return current.run(world, run)
}

export const worldName = (cookies = '') => /(?:^|;\s*)world=([\w-]+)/.exec(cookies)?.[1] ?? 'shared'

function here(): World {
  const world = current.getStore()
  if (!world) throw new Error('Server state is only there while a call or a step runs')
  return world
}

const all: (() => object)[] = []

/** Everything that this world keeps. */
export const allStates = () => all.map((read) => read())

/** State that each world has for itself, made from the same seed when it is first asked for. */
export function state<T extends object>(seed: () => T): () => T {
  const read = () => {
    const { states } = here()
    let value = states.get(seed) as T | undefined
    if (!value) {
      value = seed()
      states.set(seed, value)
    }
    return value
  }
  all.push(read)
  return read
}

/** What the other side does after a while: a sitter accepts, staff approve. Answers how to call it off. */
export function later(seconds: number, step: () => void): () => void {
  const { steps, patience } = here()
  const run = () => {
    if (!steps.delete(run)) return
    clearTimeout(timer)
    try {
      step()
    } catch (error) {
      console.error('A planned step failed', error)
    }
  }
  steps.add(run)
  const timer = seconds > patience ? undefined : setTimeout(run, seconds * 1000)
  timer?.unref()
  return () => {
    clearTimeout(timer)
    steps.delete(run)
  }
}

/** From now on only what takes at most so many seconds happens by itself. */
export const setPatience = (seconds: number) => void (here().patience = seconds)

/** Does at once what is planned for later. */
export function hurry() {
  for (const step of [...here().steps]) step()
}
