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
  /** `readOnly` for users who are too far away to buy. */
  mode: CatalogMode
  /** Where the user came from, for example "LAUNCHER". */
  origin: string
  /** How the store was found, for example "AUTOMATCH_UNICO". */
  locationCase: string
}

const usual: StoreEntry = {kind: 'scanGo', mode: 'interactive', origin: '', locationCase: ''}
const messagePeriodMs = 30_000

/** The open stores. */
class StoreModule {
  /** For analytics, until the store is found: where the user came from, and how the app looks for it. */
  search = {origin: '', locationCase: ''}
  /** The last visit is the current one. A link may have opened its store on top of another one. */
  private stays: {visit: StoreVisit; entry: StoreEntry}[] = []
  /** Stations with a store that takes orders from the user's location, the nearest first. */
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

  /** Returns `false` when stores can't open because the ratings that a user can give are missing. */
  start(): boolean {
    if (!userDataState.current.evaluaciones.length) return false
    void fetchInAppMessages()
    this.startMessagePolling()
    return true
  }

  get isReadOnly() {
    return this.entry.mode === 'readOnly'
  }

  /** Begins the search for a store. `setLocationCase` later adds how the store was found. */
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

  /** Called when a user who was too far away to buy has come near. */
  allowOrders(visit: StoreVisit) {
    for (const stay of this.stays) if (stay.visit === visit) stay.entry = {...stay.entry, mode: 'interactive'}
  }

  /** Called when the store's home closes. The last store is kept for requests that end later. */
  leave(visit: StoreVisit) {
    if (this.stays.length < 2) return
    // An earlier visit to the same store, below this one, continues with this cart.
    for (const {visit: earlier} of this.stays) {
      if (earlier === visit) break
      if (earlier.catalogueId === visit.catalogueId) earlier.takeCart(visit)
    }
    this.stays = this.stays.filter(stay => stay.visit !== visit)
  }

  /** Called when an order is paid: a store that was opened again meanwhile has restored the same cart. */
  endOrder(id: string) {
    for (const {visit} of this.stays) if (visit.cart.orderIds.includes(id)) visit.beginAnew()
  }

  /** Polls the messages about the progress of the user's orders. */
  startMessagePolling() {
    this.polling?.stop()
    const refresh = async () => {
      // Checked here, because a store can also be left without closing its home.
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

/** Returns the open store. Throws outside of stores. */
export function currentStore(): StoreVisit {
  const {visit} = storeModule()
  if (!visit) throw new Error('Nobody is in a store')
  return visit
}
