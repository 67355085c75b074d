import {makeAutoObservable, observableRef, runInAction} from 'mobx'
import {byDay} from '../../../values/byDay'
import {latestOnly} from '../../../values/latest'
import {fetchMessages, type WalletMessage} from './messages/messagesApi'

/** What has gone to and fro with one contact. */
export class Conversation {
  /** Nothing before the first answer; one that fails leaves it as it was. */
  messages: WalletMessage[] | undefined = undefined
  hasFailed = false
  private readonly latest = latestOnly()

  constructor(
    readonly phone: string,
    private readonly fetch = fetchMessages,
  ) {
    makeAutoObservable<this, 'latest' | 'fetch'>(
      this,
      {phone: false, messages: observableRef, latest: false, fetch: false},
      {autoBind: true},
    )
  }

  get days() {
    return byDay(this.messages ?? [], ({mensajeFechaEpoch}) => new Date(mensajeFechaEpoch * 1000))
  }

  async load(): Promise<void> {
    const answer = await this.latest(this.fetch({aliasTelefono: this.phone}))
    // Who does not give their PIN goes on with what they see.
    if (!answer || (answer === 'unasked' && this.messages)) return
    runInAction(() => {
      this.hasFailed = typeof answer === 'string'
      if (typeof answer !== 'string') this.messages = answer.mensajes
    })
  }
}
