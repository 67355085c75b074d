import {randomBytes} from 'node:crypto'

/** The session of a phone. It belongs to a user once they have signed in. */
export interface Session {
  id: string
  deviceId: string
  secret: string
  userId?: string
  tokens: {value: string; retiresAt: number}[]
}

/** How long a replaced token stays valid for requests that are under way. */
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
   * Called when the phone has signed a request with this token: the previous ones expire. Not earlier, so that neither
   * a lost response nor somebody who knows a token without its secret can lock the user out.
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
