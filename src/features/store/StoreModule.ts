import {makeAutoObservable} from 'mobx'
import {openRoutes} from '../../design/navigation'
import {poll, type Poll} from '../../network/poll'
import {log} from '../../platform/log'
import {userDataState} from '../../session/appState'
import {returnHome} from '../../session/home'
import {fetchInAppMessages} from '../../session/inbox/inboxApi'
import {perUser} from '../../session/perUser'
import type {CatalogMode, ModuleType} from '../../values/enumerations'
import type {MapStation} from '../stations'
import type {StoreVisit} from './StoreVisit'

type StoreEntry = {
  kind: ModuleType
  /** Some may only look at the catalogue. */
  mode: CatalogMode
  /** From where the person came, like "LAUNCHER". */
  origin: string
  /** How the store was found, like "AUTOMATCH_UNICO". */
  locationCase: string
}

const usual: StoreEntry = {kind: 'scanGo', mode: 'interactive', origin: '', locationCase: ''}
const messagePeriodMs = 30_000

/** The stores, for as long as somebody is in them. */
class StoreModule {
  entry = usual
  visit: StoreVisit | undefined = undefined
  /** Stations with a store in which the person can order from where they are, the nearest first. */
  nearby: MapStation[] = []
  private polling: Poll | undefined = undefined

  constructor() {
    makeAutoObservable<StoreModule, 'polling'>(this, {polling: false}, {autoBind: true})
  }

  /** False when no store may open: a purchase could not be rated. */
  start(entry: Partial<StoreEntry> = {}): boolean {
    if (!userDataState.current.evaluaciones.length) return false
    this.entry = {...usual, ...entry}
    void fetchInAppMessages()
    this.startMessagePolling()
    return true
  }

  get isReadOnly() {
    return this.entry.mode === 'readOnly'
  }

  /** Somebody sets out for a store: how it is found is told later. */
  setOrigin(origin: string) {
    this.entry = {...this.entry, origin, locationCase: ''}
  }

  setLocationCase(locationCase: string) {
    this.entry = {...this.entry, locationCase}
  }

  setNearby(stations: MapStation[]) {
    this.nearby = stations
  }

  enter(visit: StoreVisit) {
    this.visit = visit
  }

  /** An order tells by messages how far it is. */
  startMessagePolling() {
    this.polling?.stop()
    const refresh = async () => {
      // Not every way out of a store leads past its door.
      if (!openRoutes().some(({name}) => name.startsWith('/tindra'))) return 'done' as const
      await fetchInAppMessages()
      return 'again' as const
    }
    this.polling = poll(refresh, {every: messagePeriodMs, firstAfter: messagePeriodMs})
  }

  /** Back to home; `reason` says why no store could be opened. */
  async exitStoreModule(reason = ''): Promise<void> {
    this.dispose()
    log.debug(`Motivo porque no pudo iniciar tienda ${reason}`)
    await returnHome()
  }

  dispose() {
    this.polling?.stop()
  }
}

export const storeModule = perUser(() => new StoreModule())

/** For everything that happens inside a store. */
export function currentStore(): StoreVisit {
  const {visit} = storeModule()
  if (!visit) throw new Error('Nobody is in a store')
  return visit
}
