import type {World} from './world'

/** Keys of `World` that do not count as stored data: connections, messages, sessions and the time. */
const passing: string[] = [
  'analytics',
  'changes',
  'clock',
  'codes',
  'connections',
  'devices',
  'faults',
  'newSessions',
  'outbox',
  'people',
  'sessions',
  'tries',
  'walletRequests',
] satisfies (keyof World)[]

type Change = {operation: string; at: number}

/** Records which operations change the stored data. Starts with the first call of `take`. */
export class Changes {
  private noted: Change[] | undefined

  /** Returns the changes since the last call. */
  take(): Change[] {
    const noted = this.noted ?? []
    this.noted = []
    return noted
  }

  /** Carries out an operation, and returns whether it has changed the stored data. */
  async watch<T>(operation: string | undefined, world: World, act: () => Promise<T> | T): Promise<[T, boolean]> {
    if (!this.noted || !operation) return [await act(), false]
    const before = describe(world)
    const answer = await act()
    const isChange = describe(world) !== before
    if (isChange) this.noted.push({operation, at: Date.now()})
    return [answer, isChange]
  }
}

function describe(world: World): string {
  const seen = new Set<unknown>()
  const plain = (value: unknown): unknown => {
    if (typeof value === 'bigint') return String(value)
    if (typeof value !== 'object' || value === null) return value
    if (seen.has(value)) return '…'
    seen.add(value)
    if (value instanceof Date) return value.getTime()
    if (Buffer.isBuffer(value)) return value.length
    if (value instanceof Map || value instanceof Set || Array.isArray(value)) return [...value].map(plain)
    return Object.fromEntries(Object.entries(value).map(([key, inner]) => [key, plain(inner)]))
  }
  return JSON.stringify(Object.entries(world).map(([key, value]) => !passing.includes(key) && plain(value)))
}
