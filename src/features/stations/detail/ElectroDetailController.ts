import {makeAutoObservable, runInAction} from 'mobx'
import type {Answer} from '../../../network/operation'
import {latestOnly} from '../../../values/latest'
import {fetchChargers, getStation, unknownStation, type AnyStation, type ChargerView} from '../data'
import {isOpenNow} from '../data/openingHours'
import {WorldType} from '../../../values/enumerations'

type Chargers = {kind: 'loading'} | {kind: 'failed'} | {kind: 'ready'; chargers: ChargerView[]}

const mostRetries = 3

/** The chargers of a station as they are while somebody looks at them. */
export class ElectroDetailController {
  state: Chargers = {kind: 'loading'}
  showRetry = true
  isClosed = false
  private retries = 0
  private latest = latestOnly()

  constructor(private station: AnyStation) {
    makeAutoObservable<this, 'latest' | 'station'>(this, {latest: false, station: false}, {autoBind: true})
  }

  retry() {
    this.retries++
    return this.stationDetail()
  }

  async stationDetail(): Promise<void> {
    this.state = {kind: 'loading'}
    const answer = await this.latest(this.ask())
    if (!answer) return
    runInAction(() => {
      const isUnknown = answer.kind === 'refused' && answer.details.exitCode === unknownStation
      this.showRetry = !isUnknown && this.retries < mostRetries
      this.state = answer.kind === 'answer' ? {kind: 'ready', chargers: answer.data} : {kind: 'failed'}
      if (answer.kind === 'answer') this.retries = 0
    })
  }

  private async ask(): Promise<Answer<ChargerView[]>> {
    const {station} = this
    const {pinCode} = station
    const site = station.world === 'electromobility' ? station : await getStation(pinCode, WorldType.electromobility)
    if (site?.world !== 'electromobility' || !site.chargers.length) return {kind: 'lost'}
    runInAction(() => (this.isClosed = !isOpenNow(site.schedule)))
    return fetchChargers(
      pinCode,
      site.chargers.map(({chargerId}) => chargerId),
    )
  }
}
