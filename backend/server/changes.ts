import type {World} from './world'

/** No entries in the books: who is here, what they have sent, and the time. */
const passing: string[] = [
  'analytics',
  'changes',
  'clock',
  'codes',
  'connections',
  'devices',
  'faults',
  'outbox',
  'people',
  'sessions',
  'tries',
  'walletRequests',
] satisfies (keyof World)[]

type Change = {operation: string; at: number}

/** Finds out which operations change what this back end knows, as soon as somebody asks. */
export class Changes {
  private noted: Change[] | undefined

  /** Since the last time. */
  take(): Change[] {
    const noted = this.noted ?? []
    this.noted = []
    return noted
  }

  /** Carries an operation out, and tells whether it was a change. */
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
