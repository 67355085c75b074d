import {randomInt} from 'node:crypto'
import type {Message, Outbox} from './outbox'
import type {Tries} from './tries'

type Code = {value: string; expiresAt: number; triesLeft: number}

type Verdict =
  | {kind: 'right' | 'expired'}
  /** With what helps: another code, or time. */
  | {kind: 'exhausted'; message: string}
  | {kind: 'wrong'; triesLeft: number}

const digits = '0123456789'
const lettersAndDigits = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789'

const graceSeconds = 30

/** Over all codes that somebody has asked for. */
const maxWrong = 10
/** Codes without a right one among them. */
const maxSent = 10

const tooMany = 'Has superado la cantidad de reintentos.'
export function tooManyTries(tries: Tries, whose: string): string {
  const minutes = tries.minutesLeft(whose)
  return `${tooMany} Vuelve a intentarlo en ${minutes} ${minutes === 1 ? 'minuto' : 'minutos'}.`
}

const sentFor = (whose: string) => `codes for ${whose}`

/** One-time codes: each has a name, expires, and allows a few tries. */
export class Codes {
  private byName = new Map<string, Code>()

  constructor(
    private now: () => number,
    private tries: Tries,
    private outbox: Outbox,
  ) {}

  /**
   * Sends a new one behind this text. `whose` is the number, address or account that it proves: codes count for that,
   * and when there have been too many, this gives the reason why none goes out.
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

  /** A right code serves once, and a little longer for whom the answer did not reach. Wrong ones count as well. */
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
