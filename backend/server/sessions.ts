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

  find(token: string): Session | undefined {
    const session = this.byToken.get(token)
    if (!session) return undefined
    for (const {value, retiresAt} of session.tokens) if (retiresAt <= this.now()) this.byToken.delete(value)
    session.tokens = session.tokens.filter(({value}) => this.byToken.has(value))
    return this.byToken.get(token)
  }

  /**
   * The phone has signed a call with this token: the ones before it retire. Not earlier, so that neither an answer that
   * got lost nor somebody who knows a token, but not the secret, locks anybody out.
   */
  retireBefore(token: string, {tokens}: Session) {
    const used = tokens.findIndex(({value}) => value === token)
    for (const older of tokens.slice(0, used))
      older.retiresAt = Math.min(older.retiresAt, this.now() + graceSeconds * 1000)
  }

  end(session: Session) {
    for (const {value} of session.tokens) this.byToken.delete(value)
    session.tokens = []
  }

  endAllOf(userId: string, except?: Session) {
    for (const session of this.of(userId)) if (session !== except) this.end(session)
  }

  movedTo(now: () => number): Sessions {
    const moved = new Sessions(now)
    moved.byToken = this.byToken
    return moved
  }

  of = (userId: string) => [...new Set(this.byToken.values())].filter(session => session.userId === userId)
}
