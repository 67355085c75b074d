import {getDeviceId, unknownDevice} from '@/platform/device'
import {log} from '@/platform/log'
import {whenWrittenElsewhere} from '@/platform/storage/secureDatabase'
import {anything, flag, list, or, real, record, text, whole, type Read} from '@/values/records'
import {computeHmacHex} from '@/network/crypto'
import {userDataState} from '../appState'
import {SecurityStoreService} from '../keys/securityStore'
import {perUser, rememberPerson} from '../perUser'

const readAttempt = record({
  /** Names what is being paid. */
  what: text,
  id: text,
  /** As it left: what is sent again is the same to the letter. */
  order: anything,
  /** The pesos that the person has agreed to. */
  total: real,
  /** All that they have chosen, in their own words. */
  words: text,
  /** When it was sent last, or when its loss was noticed. Milliseconds since 1970. */
  sentAt: real,
  /** How often it was sent without any answer. */
  lost: whole,
  /** The back end has told that it is at it. */
  isTaken: flag,
  /** What it gave to ask with. */
  handle: or(text, ''),
})

/** A payment that has been sent, and of whose end nobody has heard yet. */
export type Attempt = Read<typeof readAttempt>

/**
 * Whoever closes the app or signs out, and begins the same again, must not pay twice. Lies on the phone encrypted under
 * a key of its owner, so that nobody else who signs in there can read it.
 */
class OpenPayments {
  private attempts: Promise<Attempt[]> | undefined
  private writing: Promise<void> | undefined
  private readonly isSamePerson = rememberPerson()
  private readonly owner =
    getDeviceId() === unknownDevice ? '' : `${getDeviceId()} ${userDataState.current.usuario.rut}`
  private readonly key = `kOpenPayments_${computeHmacHex(this.owner, 'kOpenPayments').slice(0, 16)}`

  constructor() {
    whenWrittenElsewhere(this.key, () => this.readAgain())
  }

  async find(what: string): Promise<Attempt | undefined> {
    return (await this.all()).find(attempt => attempt.what === what)
  }

  async keep(attempt: Attempt): Promise<void> {
    await this.change(others => [...others.filter(({what}) => what !== attempt.what), attempt])
  }

  /** Only that there is something of this name. */
  note = (what: string) =>
    this.keep({what, id: '', order: null, total: 0, words: '', sentAt: Date.now(), lost: 0, isTaken: true, handle: ''})

  async end(isOver: (attempt: Attempt) => boolean): Promise<void> {
    if ((await this.all()).some(isOver)) await this.change(all => all.filter(attempt => !isOver(attempt)))
  }

  /** Its owner has given up their account. */
  forget = () => SecurityStoreService.delete(this.key)

  all(): Promise<Attempt[]> {
    return (this.attempts ??= this.readStored())
  }

  /** Another tab has written them anew. */
  private readAgain() {
    if (!this.writing) this.attempts = undefined
  }

  private change(change: (attempts: Attempt[]) => Attempt[]): Promise<void> {
    this.attempts = this.all().then(change)
    // What begins together is written together.
    this.writing ??= Promise.resolve().then(() => this.write())
    return this.writing
  }

  private async write() {
    this.writing = undefined
    const attempts = JSON.stringify(await this.all())
    if (this.isSamePerson()) await SecurityStoreService.save(this.key, this.owner, attempts)
  }

  private async readStored(): Promise<Attempt[]> {
    const stored = await SecurityStoreService.read(this.key, this.owner)
    try {
      return stored === undefined ? [] : list(readAttempt)(JSON.parse(stored))
    } catch (error) {
      log.error('[openPayments] error => ', error)
      return []
    }
  }
}

export const openPayments = perUser(() => new OpenPayments())
