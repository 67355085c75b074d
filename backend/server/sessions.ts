import {randomBytes} from 'node:crypto'

/** Between one phone and this back end; it belongs to a user once somebody has signed in. */
export interface Session {
  id: string
  deviceId: string
  secret: string
  userId?: string
  /** The phone number whose code is being asked for, or was typed. */
  phone?: number
  tokens: {value: string; retiresAt: number}[]
}

/** How long a replaced token still serves the calls that are under way. */
const graceSeconds = 60

export class Sessions {
  private byToken = new Map<string, Session>()

  constructor(private now: () => number) {}

  begin(deviceId: string, secret: string): Session {
    return {id: randomBytes(8).toString('hex'), deviceId, secret, tokens: []}
  }

  newToken(session: Session): string {
    const value = randomBytes(20).toString('hex')
    session.tokens.push({value, retiresAt: Infinity})
    this.byToken.set(value, session)
    return value
  }

  /** Using a token retires the ones before it, so that an answer that got lost locks nobody out. */
  find(token: string): Session | undefined {
    const session = this.byToken.get(token)
    if (!session) return undefined
    const now = this.now()
    const used = session.tokens.findIndex(({value}) => value === token)
    for (const older of session.tokens.slice(0, used))
      older.retiresAt = Math.min(older.retiresAt, now + graceSeconds * 1000)
    for (const {value, retiresAt} of session.tokens) if (retiresAt <= now) this.byToken.delete(value)
    session.tokens = session.tokens.filter(({retiresAt}) => retiresAt > now)
    return this.byToken.get(token)
  }

  end(session: Session) {
    for (const {value} of session.tokens) this.byToken.delete(value)
    session.tokens = []
  }

  endAllOf(userId: string) {
    for (const session of this.of(userId)) this.end(session)
  }

  movedTo(now: () => number): Sessions {
    const moved = new Sessions(now)
    moved.byToken = this.byToken
    return moved
  }

  of = (userId: string) => [...new Set(this.byToken.values())].filter(session => session.userId === userId)
}
