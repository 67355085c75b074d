import {poll, type Poll} from '../../network/poll'
import {log} from '../../platform/log'
import {userDataState} from '../../session/appState'
import {resetToHome} from '../../session/home'
import {fetchInAppMessages} from '../../session/inboxApi'
import {perUser, rememberPerson} from '../../session/perUser'
import type {CatalogMode, ModuleType} from '../../values/enumerations'

type StoreEntry = {
  kind: ModuleType
  /** Some may only look at the catalogue. */
  mode: CatalogMode
  /** From where the person came, like "LAUNCHER". */
  origin: string
}

const usual: StoreEntry = {kind: 'scanGo', mode: 'interactive', origin: ''}
const messagePeriodMs = 30_000

/** The stores, for as long as somebody is in them. */
class StoreModule {
  entry = usual
  private polling: Poll | undefined

  /** False when no store may open: a purchase could not be rated. */
  async start(entry: Partial<StoreEntry> = {}): Promise<boolean> {
    if (!userDataState.current.evaluaciones.length) return false
    this.entry = {...usual, ...entry}
    const isSamePerson = rememberPerson()
    await fetchInAppMessages()
    if (!isSamePerson()) return false
    this.startMessagePolling()
    return true
  }

  /** An order tells by messages how far it is. */
  startMessagePolling() {
    this.polling?.stop()
    const refresh = async () => {
      await fetchInAppMessages()
      return 'again' as const
    }
    this.polling = poll(refresh, {every: messagePeriodMs, firstAfter: messagePeriodMs})
  }

  /** Back to home; `reason` says why no store could be opened. */
  async exitStoreModule(reason = ''): Promise<void> {
    this.dispose()
    log.debug(`Motivo porque no pudo iniciar tienda ${reason}`)
    await resetToHome()
  }

  dispose() {
    this.polling?.stop()
  }
}

export const storeModule = perUser(() => new StoreModule())
