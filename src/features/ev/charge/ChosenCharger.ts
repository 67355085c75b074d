import {makeAutoObservable, runInAction} from 'mobx'
import {Failed, Loadable} from '@/design/loading/Loadable'
import {reasonOf, resultOf} from '@/network/operation'
import {poll, type Poll} from '@/network/poll'
import {restOf} from '@/values/pause'
import {getChargers, type ConnectorView, type QrCharger} from '../evApi'

const period = 3000

/** The scanned charger and the chosen connector. */
export class ChosenCharger {
  code = ''
  readonly charger: Loadable<QrCharger, string>
  /** The `connectorKey` of the chosen connector. */
  private chosenKey = ''
  private watching: Poll | undefined = undefined

  constructor() {
    this.charger = new Loadable(() => this.fetch())
    makeAutoObservable<this, 'watching'>(this, {charger: false, watching: false}, {autoBind: true})
  }

  get known() {
    return this.charger.value
  }

  /** The back end's reason for not returning the charger; often empty. */
  get refusal() {
    return this.charger.reason ?? ''
  }

  get connector(): ConnectorView | undefined {
    return this.known && this.chosenOf(this.known)
  }

  private chosenOf({connectors}: QrCharger) {
    return connectors.find(connector => connectorKey(connector) === this.chosenKey && isFree(connector.state))
  }

  toggle(connector: ConnectorView) {
    const key = connectorKey(connector)
    if (isFree(connector.state)) this.chosenKey = key === this.chosenKey ? '' : key
  }

  /** Loads the charger again and clears the chosen connector. */
  open() {
    this.charger.forget()
    this.chosenKey = ''
    return this.charger.load()
  }

  private async fetch(): Promise<QrCharger | Failed<string>> {
    const answer = await getChargers(this.code)
    const latest = resultOf(answer)
    if (!latest) return new Failed(reasonOf(answer))
    // Clears a connector that another car has taken. Otherwise it would be selected again once it is free.
    if (!this.chosenOf(latest)) runInAction(() => (this.chosenKey = ''))
    return latest
  }

  /** Polls the connectors' states, which change while the user chooses. */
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

/** Identifies a connector: two charging points of one charger may number theirs alike. */
export const connectorKey = ({evseId, id}: ConnectorView) => `${evseId} ${id}`

export const isFree = (state: ConnectorView['state']) => state === 'available' || state === 'conected'
