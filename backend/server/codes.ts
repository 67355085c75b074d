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

/** Wrong attempts allowed per hour for one phone number, address or account, over all its codes. */
const maxWrong = 10
/** Codes that may be requested within an hour without typing a correct one. */
const maxSent = 10

const tooMany = 'Has superado la cantidad de reintentos.'
export function tooManyTries(tries: Tries, whose: string): string {
  const minutes = tries.minutesLeft(whose)
  return `${tooMany} Vuelve a intentarlo en ${minutes} ${minutes === 1 ? 'minuto' : 'minutos'}.`
}

const sentFor = (whose: string) => `codes for ${whose}`

/** One-time codes. Each has a name, expires, and allows a few attempts. */
export class Codes {
  private byName = new Map<string, Code>()

  constructor(
    private now: () => number,
    private tries: Tries,
    private outbox: Outbox,
  ) {}

  /**
   * Sends a new code after this text. `whose` is the phone number, address or account that it proves, under which codes
   * are counted. Returns the reason when too many were sent.
   */
  send(
    name: string,
    whose: string,
    {text, ...letter}: Pick<Message, 'via' | 'to' | 'text'>,
    {letters = false, seconds = 180} = {},
  ): string | undefined {
    if (this.tries.count(sentFor(whose)) >= maxSent) return tooManyTries(this.tries, sentFor(whose))
    this.tries.note(sentFor(whose))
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
  check(name: string, typed: string, whose: string): Verdict {
    const code = this.byName.get(name)
    if (this.tries.count(whose) >= maxWrong) return {kind: 'exhausted', message: tooManyTries(this.tries, whose)}
    if (!code || code.expiresAt <= this.now()) return {kind: 'expired'}
    if (code.triesLeft === 0) return {kind: 'exhausted', message: `${tooMany} Pide un nuevo código.`}
    if (typed.toUpperCase() === code.value) {
      code.expiresAt = Math.min(code.expiresAt, this.now() + graceSeconds * 1000)
      this.tries.forget(whose)
      this.tries.forget(sentFor(whose))
      return {kind: 'right'}
    }
    code.triesLeft--
    this.tries.note(whose)
    return {kind: 'wrong', triesLeft: code.triesLeft}
  }
}
