import {getDeviceId, unknownDevice} from '@/platform/device'
import {log} from '@/platform/log'
import {whenTakenElsewhere, whenWrittenElsewhere} from '@/platform/storage/secureDatabase'
import {
  anything,
  flag,
  optional,
  or,
  orUnreadable,
  list,
  real,
  record,
  text,
  UnreadableRecord,
  whole,
  type Read,
  type Reader,
} from '@/values/records'
import {computeHmacHex} from '@/network/crypto'
import {userDataState} from '../appState'
import {contactId} from '../keys/contactId'
import {SecurityStoreService} from '../keys/securityStore'
import {perUser, rememberPerson} from '../perUser'

const readWhole = record({
  /** Names what is being paid, for example `cuenta:123`. */
  what: text,
  id: text,
  /** Stored exactly as it was sent: a repeated order must be identical. */
  order: anything,
  /** Pesos that the user agreed to. */
  total: real,
  /** The user's choice, as messages about this payment describe it. */
  words: text,
  /**
   * Milliseconds since 1970: when the last order was sent, then when its response came or the app stopped waiting for
   * it.
   */
  sentAt: real,
  /** Number of orders without a response. */
  lost: whole,
  /** The back end has accepted the order. */
  isTaken: flag,
  /** Returned by the back end. Requests for the payment's state need it. */
  handle: or(text, ''),
  /** When an earlier order for the same item was sent whose end was unknown: it may be the one that pays. */
  rivalSentAt: optional(real),
  /** Why the last order was refused, while it is unknown whether an earlier one has paid. */
  reason: optional(text),
})

type Stored = Read<typeof readWhole>
type Optional = 'rivalSentAt' | 'reason'
/** A payment that was sent and whose end is not known yet. */
export type Attempt = Omit<Stored, Optional> & Partial<Pick<Stored, Optional>>

const readWhat = record({
  what: text,
  total: orUnreadable(real, 0),
  words: orUnreadable(text, ''),
  sentAt: orUnreadable(real, 1),
})

/**
 * Reads an attempt, also one that another version of the app has written. Without a readable order its state can't be
 * requested, and the user is asked before paying again.
 */
const readAttempt: Reader<Attempt> = (value, at) => {
  try {
    return readWhole(value, at)
  } catch (error) {
    if (!(error instanceof UnreadableRecord)) throw error
    return {...readWhat(value, at), id: '', order: null, lost: 0, isTaken: false, handle: ''}
  }
}

/**
 * Each order is remembered until its own end is known, even if the user has sent another one for the same item since.
 */
const isSame = (one: Attempt, other: Attempt) => one.what === other.what && one.id === other.id

type Place = ReturnType<typeof placeOf>

/** Storage key and encryption secret of one user's open payments. */
const placeOf = (owner: string) => {
  const secret = `${getDeviceId()} ${owner}`
  return {key: `kOpenPayments_${computeHmacHex(secret, 'kOpenPayments').slice(0, 16)}`, secret}
}

/**
 * The payments whose end is not known yet. They are stored on the phone, encrypted, and survive a restart of the app
 * and the sign-out: a user who starts the same payment again must not pay twice. The storage key is the RUT, which
 * every sign-in returns.
 */
class OpenPayments {
  private attempts: Promise<Attempt[]> | undefined
  private writing: Promise<boolean> | undefined
  private readonly isSamePerson = rememberPerson()
  private readonly rut = userDataState.current.usuario.rut
  /** Keys of the lists that `attempts` holds. */
  private readonly known = new Set<string>()
  private readonly watched = new Set<string>()
  private contact: string | undefined
  /** The last payment of each name since the app started: a page may still wait for it after its end was seen elsewhere. */
  private readonly last = new Map<string, Attempt>()

  /** Returns the open attempts with this name, the latest first. */
  async findAll(what: string): Promise<Attempt[]> {
    return (await this.all()).filter(attempt => attempt.what === what).reverse()
  }

  async find(what: string): Promise<Attempt | undefined> {
    return (await this.findAll(what))[0]
  }

  /** Returns the attempt that the user has followed last, even if it has ended since the app started. */
  async findLast(what: string): Promise<Attempt | undefined> {
    const last = this.last.get(what)
    return (await this.findAll(what)).find(attempt => !last || isSame(attempt, last)) ?? last
  }

  /** Notes that a page of the user follows this attempt. "Consultar de nuevo" then requests its state. */
  noteFollowed(attempt: Attempt) {
    this.last.set(attempt.what, attempt)
  }

  /**
   * Stores an attempt, in place of an earlier one for the same item if there was one. Returns `false` if that fails, for
   * example because the phone's storage is full.
   */
  keep(attempt: Attempt, earlier = attempt): Promise<boolean> {
    this.noteFollowed(attempt)
    return this.change(all => [...all.filter(one => !isSame(one, attempt) && !isSame(one, earlier)), attempt])
  }

  /** Changes what the app has noted in the order, unless the payment has ended. Its request has to stay the same. */
  changeOrder(attempt: Attempt, order: unknown): Promise<boolean> {
    return this.change(all => all.map(one => (isSame(one, attempt) ? {...one, order} : one)))
  }

  /** Stores that a payment with this name was begun, without its order. */
  note = (what: string) =>
    this.keep({what, id: '', order: null, total: 0, words: '', sentAt: Date.now(), lost: 0, isTaken: true, handle: ''})

  async end(isOver: (attempt: Attempt) => boolean): Promise<void> {
    const over = (await this.all()).filter(isOver)
    this.noteEnded(over)
    if (over.length) await this.change(all => all.filter(attempt => !isOver(attempt)))
  }

  private noteEnded(attempts: Attempt[]) {
    for (const attempt of attempts) if (!this.last.has(attempt.what)) this.last.set(attempt.what, attempt)
  }

  /** Deletes the open payments when the user deletes their account. */
  async forget(): Promise<void> {
    await Promise.all((await this.places()).map(({key}) => SecurityStoreService.delete(key)))
  }

  all(): Promise<Attempt[]> {
    // The contact id may arrive after the first access.
    const contact = contactId.known()
    if (!this.attempts || contact !== this.contact) this.attempts = this.load(this.attempts)
    this.contact = contact
    return this.attempts
  }

  /** Returns the current storage place, under the RUT, and that of the previous version, under the contact id. */
  private async places(): Promise<[Place, ...Place[]]> {
    const contact = await contactId.read()
    return [placeOf(this.rut), ...(contact ? [placeOf(contact)] : [])]
  }

  private watch(key: string) {
    if (this.watched.has(key)) return
    this.watched.add(key)
    // Another tab has written or deleted the list.
    const readAgain = () => {
      if (!this.writing) this.reset()
    }
    whenWrittenElsewhere(key, readAgain)
    whenTakenElsewhere(key, readAgain)
  }

  /** Reads the stored lists again before the next access. */
  private reset() {
    // Another tab may have ended some of the payments.
    void this.attempts?.then(known => this.noteEnded(known))
    this.attempts = undefined
    this.known.clear()
  }

  private change(change: (attempts: Attempt[]) => Attempt[]): Promise<boolean> {
    this.attempts = this.all().then(change)
    // Changes that are made together are written together.
    this.writing ??= Promise.resolve().then(() => this.write())
    return this.writing
  }

  private async write(): Promise<boolean> {
    this.writing = undefined
    const attempts = await this.all()
    const [{key, secret}, ...earlier] = await this.places()
    if (!this.isSamePerson()) return false
    // The back end accepts no order from a phone that is not registered yet.
    if (getDeviceId() === unknownDevice) return true
    if (attempts.length && !(await SecurityStoreService.save(key, secret, JSON.stringify(attempts)))) {
      // The change is lost, so the stored payments are read again.
      this.reset()
      return false
    }
    // An empty list is deleted, too, so that nothing shows that this user has ever paid on this phone.
    const outdated = [
      ...earlier.map(place => place.key).filter(one => this.known.has(one)),
      ...(attempts.length ? [] : [key]),
    ]
    await Promise.all(outdated.map(one => SecurityStoreService.delete(one)))
    return true
  }

  /** Adds the lists that have not been read yet. Of two copies of an attempt the later one counts. */
  private async load(known: Promise<Attempt[]> | undefined): Promise<Attempt[]> {
    const unread = (await this.places()).filter(({key}) => !this.known.has(key))
    if (!unread.length && known) return known
    for (const {key} of unread) {
      this.known.add(key)
      this.watch(key)
    }
    const lists = unread.map(async ({key, secret}) => readList(await SecurityStoreService.read(key, secret)))
    const attempts = [...(await Promise.all(lists)).flat(), ...((await known) ?? [])]
    return attempts.filter(one => !attempts.some(other => isSame(one, other) && other.sentAt > one.sentAt))
  }
}

function readList(stored: string | undefined): Attempt[] {
  try {
    return stored === undefined ? [] : list(readAttempt)(JSON.parse(stored))
  } catch (error) {
    log.error('[openPayments] error => ', error)
    return []
  }
}

export const openPayments = perUser(() => new OpenPayments())
