import {getDeviceId, unknownDevice} from '@/platform/device'
import {log} from '@/platform/log'
import {whenTakenElsewhere, whenWrittenElsewhere} from '@/platform/storage/secureDatabase'
import {
  anything,
  flag,
  or,
  orUnreadable,
  looseList as list,
  real,
  looseRecord as record,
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
export type Attempt = Read<typeof readWhole>

const readWhat = record({
  what: text,
  total: orUnreadable(real, 0),
  words: orUnreadable(text, ''),
  sentAt: orUnreadable(real, 1),
})

/** Another version of the app may have written it. Without its order nobody can tell its end, and the person is asked. */
const readAttempt: Reader<Attempt> = (value, at) => {
  try {
    return readWhole(value, at)
  } catch (error) {
    if (!(error instanceof UnreadableRecord)) throw error
    return {...readWhat(value, at), id: '', order: null, lost: 0, isTaken: false, handle: ''}
  }
}

type Place = ReturnType<typeof placeOf>

/** Where somebody's lie, and what they are encrypted under. */
const placeOf = (owner: string) => {
  const secret = `${getDeviceId()} ${owner}`
  return {key: `kOpenPayments_${computeHmacHex(secret, 'kOpenPayments').slice(0, 16)}`, secret}
}

/**
 * Whoever closes the app or signs out, and begins the same again, must not pay twice. They lie on the phone encrypted, in a
 * place that only their owner's next sign-in tells.
 */
class OpenPayments {
  private attempts: Promise<Attempt[]> | undefined
  private writing: Promise<boolean> | undefined
  private readonly isSamePerson = rememberPerson()
  private readonly rut = userDataState.current.usuario.rut
  private readonly watched = new Set<string>()
  /** Pages that wait for them may still be open. */
  private readonly ended = new Map<string, Attempt>()

  async find(what: string): Promise<Attempt | undefined> {
    return (await this.all()).find(attempt => attempt.what === what)
  }

  /** The last one of this name in this run of the app, whether it has ended or not. */
  async findLast(what: string): Promise<Attempt | undefined> {
    return (await this.find(what)) ?? this.ended.get(what)
  }

  /** Whether it is stored: a full phone takes nothing more. */
  keep(attempt: Attempt): Promise<boolean> {
    return this.change(others => [...others.filter(({what}) => what !== attempt.what), attempt])
  }

  /** Only that there is something of this name. */
  note = (what: string) =>
    this.keep({what, id: '', order: null, total: 0, words: '', sentAt: Date.now(), lost: 0, isTaken: true, handle: ''})

  async end(isOver: (attempt: Attempt) => boolean): Promise<void> {
    const over = (await this.all()).filter(isOver)
    for (const attempt of over) this.ended.set(attempt.what, attempt)
    if (over.length) await this.change(all => all.filter(attempt => !isOver(attempt)))
  }

  /** Its owner has given up their account. */
  async forget(): Promise<void> {
    await Promise.all((await this.places()).map(({key}) => SecurityStoreService.delete(key)))
  }

  all(): Promise<Attempt[]> {
    return (this.attempts ??= this.readStored())
  }

  /** The last is where earlier versions looked, and whoever the back end has not named yet. */
  private async places(): Promise<[Place, ...Place[]]> {
    const contact = await contactId.read()
    const before = placeOf(this.rut)
    const places: [Place, ...Place[]] = contact ? [placeOf(contact), before] : [before]
    for (const {key} of places) this.watch(key)
    return places
  }

  private watch(key: string) {
    if (this.watched.has(key)) return
    this.watched.add(key)
    whenWrittenElsewhere(key, () => this.readAgain())
    whenTakenElsewhere(key, () => this.readAgain())
  }

  /** Another tab has written them anew. */
  private readAgain() {
    if (!this.writing) this.attempts = undefined
  }

  private change(change: (attempts: Attempt[]) => Attempt[]): Promise<boolean> {
    this.attempts = this.all().then(change)
    // What begins together is written together.
    this.writing ??= Promise.resolve().then(() => this.write())
    return this.writing
  }

  private async write(): Promise<boolean> {
    this.writing = undefined
    const attempts = await this.all()
    const places = await this.places()
    if (!this.isSamePerson()) return false
    // No order of a phone that is not registered yet gets anywhere.
    if (getDeviceId() === unknownDevice) return true
    const [{key, secret}] = places
    if (attempts.length && !(await SecurityStoreService.save(key, secret, JSON.stringify(attempts)))) {
      // What was stored before still counts.
      this.attempts = undefined
      return false
    }
    // Nothing shows that somebody has ever paid here.
    const empty = attempts.length ? places.slice(1) : places
    await Promise.all(empty.map(({key}) => SecurityStoreService.delete(key)))
    return true
  }

  private async readStored(): Promise<Attempt[]> {
    const lists = (await this.places()).map(({key, secret}) => SecurityStoreService.read(key, secret))
    return (await Promise.all(lists)).flatMap(readList)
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
