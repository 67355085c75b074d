import {makeAutoObservable, runInAction} from 'mobx'
import {poll, type Poll} from '../../../network/poll'
import {getChargers, type ConnectorView, type QrCharger} from '../evApi'

const period = 3000

/** The charger that somebody stands at, and the connector that they have chosen there. */
export class ChosenCharger {
  code = ''
  known: QrCharger | 'failed' | undefined = undefined
  /** Why it is not known, where the back end has said so. */
  refusal: string | undefined = undefined
  private connectorId = ''
  private watching: Poll | undefined = undefined

  constructor() {
    makeAutoObservable<this, 'watching'>(this, {watching: false}, {autoBind: true})
  }

  get connector(): ConnectorView | undefined {
    if (!this.known || this.known === 'failed') return undefined
    return this.known.connectors.find(({id, state}) => id === this.connectorId && isFree(state))
  }

  toggle({id, state}: ConnectorView) {
    if (isFree(state)) this.connectorId = id === this.connectorId ? '' : id
  }

  /** As if nobody had seen it yet. */
  async open() {
    this.known = undefined
    this.connectorId = ''
    await this.reload()
  }

  async reload() {
    const {code} = this
    const answer = await getChargers(code)
    if (code !== this.code) return
    runInAction(() => {
      if (answer.kind === 'answer') this.known = answer.data
      else this.known ??= 'failed'
      this.refusal = (answer.kind === 'refused' && answer.message) || undefined
      // Somebody else has taken it: once it is free again, it is nobody's choice.
      if (!this.connector) this.connectorId = ''
    })
  }

  /** Others plug in and drive off while somebody chooses. */
  watch(isLookedAt: () => boolean) {
    this.stop()
    this.watching = poll(
      async () => {
        if (!isLookedAt()) return 'done'
        await this.reload()
        return 'again'
      },
      {every: period, firstAfter: period},
    )
  }

  stop() {
    this.watching?.stop()
  }
}

export const isFree = (state: ConnectorView['state']) => state === 'available' || state === 'conected'
