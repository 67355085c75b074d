import {randomInt} from 'node:crypto'
import type {Message, Outbox} from './outbox'
import type {Tries} from './tries'

type Code = {value: string; expiresAt: number; triesLeft: number}

type Verdict =
  | {kind: 'right' | 'expired'}
  /** Tells the user what helps: another code, or waiting. */
  | {kind: 'exhausted'; message: string}
  | {kind: 'wrong'; triesLeft: number}

const digits = '0123456789'
const lettersAndDigits = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789'

const graceSeconds = 30

/**
 * How many codes may be requested, and how many wrong ones typed, until a correct one is typed or the minutes have
 * passed. `whose` is the phone number, address or account that the codes prove.
 */
interface Limit {
  whose: string
  most: number
  minutes: number
}

const usual = {most: 10, minutes: 60}

/**
 * Returns the limits for codes that strangers can request, too: one for each phone, and one that all phones share. The
 * shared one is higher and ends sooner, so that a stranger can't keep the owner from signing in on a new phone.
 */
export const limitsOnPhone = (deviceId: string, whose: string): [own: Limit, shared: Limit] => [
  {whose: `${whose} on ${deviceId}`, ...usual},
  {whose, most: 15, minutes: 10},
]

const tooMany = 'Has superado la cantidad de reintentos.'
export function tooManyTries(tries: Tries, whose: string): string {
  const minutes = tries.minutesLeft(whose)
  return `${tooMany} Vuelve a intentarlo en ${minutes} ${minutes === 1 ? 'minuto' : 'minutos'}.`
}

const limitsOf = (whose: string | Limit[]) => (typeof whose === 'string' ? [{whose, ...usual}] : whose)
const onSending = (whose: string | Limit[]) =>
  limitsOf(whose).map(limit => ({...limit, whose: `codes for ${limit.whose}`}))

/** One-time codes. Each has a name, expires, and allows a few attempts. */
export class Codes {
  private byName = new Map<string, Code>()

  constructor(
    private now: () => number,
    private tries: Tries,
    private outbox: Outbox,
  ) {}

  /** Sends a new code after this text. Returns the reason when too many were sent. */
  send(
    name: string,
    whose: string | Limit[],
    {text, ...letter}: Pick<Message, 'via' | 'to' | 'text'>,
    {letters = false, seconds = 180} = {},
  ): string | undefined {
    const limits = onSending(whose)
    const complaint = this.complaintAbout(limits)
    if (complaint) return complaint
    this.note(limits)
    const alphabet = letters ? lettersAndDigits : digits
    const code = Array.from({length: 6}, () => alphabet[randomInt(alphabet.length)]).join('')
    this.byName.set(name, {value: code, expiresAt: this.now() + seconds * 1000, triesLeft: 3})
    this.outbox.send({...letter, text: `${text} ${code}`, code})
    return undefined
  }

  /**
   * Checks a code. A correct one counts once, and again for a short time in case the response was lost. Wrong ones are
   * counted.
   */
  check(name: string, typed: string, whose: string | Limit[]): Verdict {
    const code = this.byName.get(name)
    const limits = limitsOf(whose)
    const complaint = this.complaintAbout(limits)
    if (complaint) return {kind: 'exhausted', message: complaint}
    if (!code || code.expiresAt <= this.now()) return {kind: 'expired'}
    if (code.triesLeft === 0) return {kind: 'exhausted', message: `${tooMany} Pide un nuevo código.`}
    if (typed.toUpperCase() === code.value) {
      code.expiresAt = Math.min(code.expiresAt, this.now() + graceSeconds * 1000)
      for (const limit of [...limits, ...onSending(whose)]) this.tries.forget(limit.whose)
      return {kind: 'right'}
    }
    code.triesLeft--
    this.note(limits)
    return {kind: 'wrong', triesLeft: code.triesLeft}
  }

  private complaintAbout(limits: Limit[]): string | undefined {
    const reached = limits.find(({whose, most}) => this.tries.count(whose) >= most)
    return reached && tooManyTries(this.tries, reached.whose)
  }

  private note(limits: Limit[]) {
    for (const {whose, minutes} of limits) this.tries.note(whose, minutes)
  }
}
