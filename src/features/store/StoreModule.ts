import {makeAutoObservable} from 'mobx'
import {openRoutes} from '@/design/navigation'
import {poll, type Poll} from '@/network/poll'
import {userDataState} from '@/session/appState'
import {fetchInAppMessages} from '@/session/inbox/inboxApi'
import {perUser} from '@/session/perUser'
import type {CatalogMode, ModuleType} from '@/values/enumerations'
import type {MapStation} from '@/features/stations'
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
  /** How the person has set out for a store that is still to be found. */
  search = {origin: '', locationCase: ''}
  /** The latest is the one in which they are: a link may open it over another one. */
  private stays: {visit: StoreVisit; entry: StoreEntry}[] = []
  /** Stations with a store in which the person can order from where they are, the nearest first. */
  nearby: MapStation[] = []
  private polling: Poll | undefined = undefined

  constructor() {
    makeAutoObservable<StoreModule, 'polling'>(this, {polling: false}, {autoBind: true})
  }

  get visit() {
    return this.stays.at(-1)?.visit
  }

  get entry() {
    return this.stays.at(-1)?.entry ?? usual
  }

  /** False when no store may open: a purchase could not be rated. */
  start(): boolean {
    if (!userDataState.current.evaluaciones.length) return false
    void fetchInAppMessages()
    this.startMessagePolling()
    return true
  }

  get isReadOnly() {
    return this.entry.mode === 'readOnly'
  }

  /** Somebody sets out for a store: how it is found is told later. */
  setOrigin(origin: string) {
    this.search = {origin, locationCase: ''}
  }

  setLocationCase(locationCase: string) {
    this.search = {...this.search, locationCase}
  }

  setNearby(stations: MapStation[]) {
    this.nearby = stations
  }

  enter(visit: StoreVisit, entry: Partial<StoreEntry> = {}) {
    this.stays = [...this.stays, {visit, entry: {...usual, ...entry}}]
  }

  /** Its home has gone. What ends later still finds the last one. */
  leave(visit: StoreVisit) {
    if (this.stays.length < 2) return
    // Whoever was in the same store before finds there what they have taken or bought since.
    for (const {visit: earlier} of this.stays) {
      if (earlier === visit) break
      if (earlier.catalogueId === visit.catalogueId) earlier.takeCart(visit)
    }
    this.stays = this.stays.filter(stay => stay.visit !== visit)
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
