import {getDeviceId} from '../../platform/device'
import {log} from '../../platform/log'
import {whenWrittenElsewhere} from '../../platform/storage/secureDatabase'
import {list, real, record, text, type Read} from '../../values/records'
import {SecurityStoreService} from '../keys/securityStore'
import {perUser, rememberPerson} from '../perUser'

const key = 'kOpenPayments'

const readAttempt = record({
  /** Names what is being paid. */
  what: text,
  /** What of it, in the person's words. */
  choice: text,
  id: text,
  /** Milliseconds since 1970. */
  begunAt: real,
})

/** A payment that has been sent, and of whose end nobody has heard yet. */
export type Attempt = Read<typeof readAttempt>

/** Lies encrypted on the phone: whoever closes the app and begins the same again must not pay twice. */
class OpenPayments {
  private attempts: Promise<Attempt[]> | undefined
  private writing: Promise<void> | undefined
  private readonly isSamePerson = rememberPerson()

  async find(what: string): Promise<Attempt | undefined> {
    return (await this.read()).find(attempt => attempt.what === what)
  }

  async keep(attempt: Attempt): Promise<void> {
    await this.change(others => [...others.filter(({what}) => what !== attempt.what), attempt])
  }

  async end(isOver: (attempt: Attempt) => boolean): Promise<void> {
    if ((await this.read()).some(isOver)) await this.change(all => all.filter(attempt => !isOver(attempt)))
  }

  /** Another tab has written them anew. */
  readAgain() {
    if (!this.writing) this.attempts = undefined
  }

  private read(): Promise<Attempt[]> {
    return (this.attempts ??= readStored())
  }

  private change(change: (attempts: Attempt[]) => Attempt[]): Promise<void> {
    this.attempts = this.read().then(change)
    // What begins together is written together.
    this.writing ??= Promise.resolve().then(() => this.write())
    return this.writing
  }

  private async write() {
    this.writing = undefined
    const attempts = JSON.stringify(await this.read())
    if (this.isSamePerson()) await SecurityStoreService.save(key, getDeviceId(), attempts)
  }
}

async function readStored(): Promise<Attempt[]> {
  const stored = await SecurityStoreService.read(key, getDeviceId())
  try {
    return stored === undefined ? [] : list(readAttempt)(JSON.parse(stored))
  } catch (error) {
    log.error('[openPayments] error => ', error)
    return []
  }
}

export const openPayments = perUser(() => new OpenPayments())

whenWrittenElsewhere(key, () => openPayments().readAgain())

export const forgetOpenPayments = () => SecurityStoreService.delete(key)
