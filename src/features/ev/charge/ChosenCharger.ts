import {makeAutoObservable, runInAction} from 'mobx'
import {Failed, Loadable} from '@/design/loading/Loadable'
import {reasonOf, resultOf} from '@/network/operation'
import {poll, restOf, type Poll} from '@/network/poll'
import {getChargers, type ConnectorView, type QrCharger} from '../evApi'

const period = 3000

/** The charger that somebody stands at, and the connector that they have chosen there. */
export class ChosenCharger {
  code = ''
  readonly charger: Loadable<QrCharger, string>
  private connectorId = ''
  private watching: Poll | undefined = undefined

  constructor() {
    this.charger = new Loadable(() => this.fetch())
    makeAutoObservable<this, 'watching'>(this, {charger: false, watching: false}, {autoBind: true})
  }

  get known() {
    return this.charger.value
  }

  /** Why it is not known, where the back end has said so. */
  get refusal() {
    return this.charger.reason ?? ''
  }

  get connector(): ConnectorView | undefined {
    return this.known && this.chosenOf(this.known)
  }

  private chosenOf({connectors}: QrCharger) {
    return connectors.find(({id, state}) => id === this.connectorId && isFree(state))
  }

  toggle({id, state}: ConnectorView) {
    if (isFree(state)) this.connectorId = id === this.connectorId ? '' : id
  }

  /** As if nobody had seen it yet. */
  open() {
    this.charger.forget()
    this.connectorId = ''
    return this.charger.load()
  }

  private async fetch(): Promise<QrCharger | Failed<string>> {
    const answer = await getChargers(this.code)
    const latest = resultOf(answer)
    if (!latest) return new Failed(reasonOf(answer))
    // Somebody else has taken it: once it is free again, it is nobody's choice.
    if (!this.chosenOf(latest)) runInAction(() => (this.connectorId = ''))
    return latest
  }

  /** Others plug in and drive off while somebody chooses. */
  watch(isLookedAt: () => boolean) {
    this.stop()
    this.watching = poll(
      async () => {
        if (!isLookedAt()) return 'done'
        await this.charger.load()
        return 'again'
      },
      {every: period, firstAfter: restOf(period, this.charger.answeredAt)},
    )
  }

  stop() {
    this.watching?.stop()
  }
}

export const isFree = (state: ConnectorView['state']) => state === 'available' || state === 'conected'
