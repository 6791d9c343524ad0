import type { PageBlock } from '@/types/config'

/** Returns the grid style for the entries of a block. */
export const columnsOf = ({ params }: PageBlock) => ({
  gridTemplateColumns: `repeat(${Math.min(Number(params?.colStyle) || 2, 5)}, minmax(0, 1fr))`,
})

/** Splits a list into pairs. The last entry of an odd list stays alone. */
export const inPairs = <Entry>(list: readonly Entry[]): Entry[][] =>
  Array.from({ length: Math.ceil(list.length / 2) }, (_, at) => list.slice(at * 2, at * 2 + 2))
