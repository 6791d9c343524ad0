import type { PagedResult } from '../../src/types/common'
import type { Account } from '../records/session'

/** A refused call: the text is for the user. */
export class Refusal extends Error {
  constructor(
    text: string,
    readonly code = 0,
  ) {
    super(text)
  }
}

export function refuse(text: string): never {
  throw new Refusal(text)
}

/** An answer that is a text alone. */
export class Said {
  constructor(readonly text: string) {}
}

/** What a call brought, read with the type that is wanted; anything else counts as absent. */
export class Input {
  constructor(readonly all: Record<string, unknown>) {}

  text(name: string): string {
    const value = this.all[name]
    return typeof value === 'string' || typeof value === 'number' ? String(value).trim() : ''
  }

  number(name: string, otherwise = 0): number {
    const text = this.text(name)
    return text === '' || Number.isNaN(Number(text)) ? otherwise : Number(text)
  }

  /** A list, or a text of values joined by ",". */
  list(name: string): string[] {
    const value = this.all[name]
    if (Array.isArray(value)) return value.map(String)
    return this.text(name).split(',').filter(Boolean)
  }

  /** A record, also one that came as JSON text. */
  record<T extends object>(name: string): Partial<T> | undefined {
    let value = this.all[name]
    if (typeof value === 'string') {
      try {
        value = JSON.parse(value)
      } catch {
        return undefined
      }
    }
    return typeof value === 'object' && value !== null ? (value as Partial<T>) : undefined
  }

  /** A list of records, also one that came as JSON text. */
  records<T extends object>(name: string): Partial<T>[] {
    const value: unknown = this.record(name)
    return Array.isArray(value) ? value.filter((row) => typeof row === 'object' && row !== null) : []
  }

  has = (name: string) => this.all[name] !== undefined
}

export interface Call {
  input: Input
  /** The logged-in user; without one the call ends with code 401. */
  readonly user: Account
  /** The logged-in user, if any. */
  visitor?: Account
  token: string
  /** The file of an upload. */
  file?: File
  /** Address of the server as the caller sees it. */
  origin: string
  /** Shows a message on the phone that made this call, as an SMS or another app ("邮件") would. */
  notify(text: string, from?: string): void
}

/** "METHOD /path": what it answers. A file of subjects/ exports one such record. */
export type Routes = Record<`${'GET' | 'POST'} /${string}`, (call: Call) => unknown>

export function paged<Row>(rows: readonly Row[], input: Input, limit = input.number('limit', 10)): PagedResult<Row> {
  const page = Math.max(1, input.number('page', 1))
  return {
    total: rows.length,
    current_page: page,
    last_page: Math.max(1, Math.ceil(rows.length / limit)),
    data: rows.slice((page - 1) * limit, page * limit),
  }
}

/** The user's own record of that id. Somebody else's is as good as none. */
export function ownRecord<Row extends { id: number; user_id: number }>(
  rows: readonly Row[],
  id: number,
  user: Account,
): Row {
  return rows.find((row) => row.id === id && row.user_id === user.id) ?? refuse('记录不存在')
}

export const nextId = (rows: readonly { id: number }[]) => Math.max(0, ...rows.map(({ id }) => id)) + 1
