import {makeAutoObservable, runInAction} from 'mobx'
import {Failed, Loadable} from '@/design/loading/Loadable'
import {resultOf, type Answer} from '@/network/operation'
import {fetchChargers, getStation, unknownStation, type AnyStation, type ChargerView} from '../data'
import {isClosedNow} from '../data/openingHours'
import {WorldType} from '@/values/enumerations'

const maxRetries = 3

/** Present states of a station's chargers. */
export class ElectroDetailController {
  readonly chargers: Loadable<ChargerView[], string>
  isClosed = false
  private retries = 0

  constructor(private station: AnyStation) {
    this.chargers = new Loadable(() => this.fetch())
    makeAutoObservable<this, 'station'>(this, {chargers: false, station: false}, {autoBind: true})
  }

  /** A further retry is of no use, or the user has tried too often. */
  get isFinal() {
    return this.chargers.reason === unknownStation || this.retries >= maxRetries
  }

  retry() {
    this.retries++
    return this.chargers.load()
  }

  private async fetch() {
    const answer = await this.ask()
    const isUnknown = answer.kind === 'refused' && answer.details.exitCode === unknownStation
    return isUnknown ? new Failed(unknownStation) : resultOf(answer)
  }

  private async ask(): Promise<Answer<ChargerView[]>> {
    const {station} = this
    const {pinCode} = station
    const site = station.world === 'electromobility' ? station : await getStation(pinCode, WorldType.electromobility)
    if (site?.world !== 'electromobility' || !site.chargers.length) return {kind: 'lost'}
    runInAction(() => (this.isClosed = isClosedNow(site.schedule)))
    return fetchChargers(
      pinCode,
      site.chargers.map(({chargerId}) => chargerId),
    )
  }
}
