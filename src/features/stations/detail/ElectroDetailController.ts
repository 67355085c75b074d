import {makeAutoObservable, runInAction} from 'mobx'
import {Loadable} from '@/design/loading/Loadable'
import {resultOf, type Answer} from '@/network/operation'
import {fetchChargers, getStation, unknownStation, type AnyStation, type ChargerView} from '../data'
import {isClosedNow} from '../data/openingHours'
import {WorldType} from '@/values/enumerations'

const maxRetries = 3

/** Present states of a station's chargers. */
export class ElectroDetailController {
  readonly chargers: Loadable<ChargerView[]>
  /** A retry is of no use, or was tried too often. */
  isFinal = false
  isClosed = false
  private failures = 0

  constructor(private station: AnyStation) {
    this.chargers = new Loadable(() => this.fetch())
    makeAutoObservable<this, 'station'>(this, {chargers: false, station: false}, {autoBind: true})
  }

  private async fetch(): Promise<ChargerView[] | undefined> {
    const answer = await this.ask()
    runInAction(() => {
      this.failures = answer.kind === 'answer' ? 0 : this.failures + 1
      const isUnknown = answer.kind === 'refused' && answer.details.exitCode === unknownStation
      this.isFinal = isUnknown || this.failures > maxRetries
    })
    return resultOf(answer)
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
