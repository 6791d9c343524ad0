import type { PageBlock } from '@/types/config'

/** The columns that a window's entries stand in. */
export const columnsOf = ({ params }: PageBlock) => ({
  gridTemplateColumns: `repeat(${Math.min(Number(params?.colStyle) || 2, 5)}, minmax(0, 1fr))`,
})

/** Two entries a slice; an odd one is left alone in the last. */
export const inPairs = <Entry>(list: readonly Entry[]): Entry[][] =>
  Array.from({ length: Math.ceil(list.length / 2) }, (_, at) => list.slice(at * 2, at * 2 + 2))
