import {makeAutoObservable, observableRef, runInAction} from 'mobx'
import {isOpen} from '../../../../design/navigation'
import {afterChargeNotice} from '../../../../session/inbox/inbox'
import {perUser} from '../../../../session/perUser'
import {latestOnly} from '../../../../values/latest'
import {fetchMessages, type MessageHistory} from './messagesApi'

/** Charges and payments between people. */
export class MessagesStore {
  /** The last answer; one that fails leaves it as it was. */
  history: MessageHistory | undefined = undefined
  hasFailed = false
  private readonly latest = latestOnly()

  constructor(private readonly fetch = fetchMessages) {
    makeAutoObservable<this, 'latest' | 'fetch'>(
      this,
      {history: observableRef, latest: false, fetch: false},
      {autoBind: true},
    )
  }

  /** How many requests for money wait for the person's answer. */
  get pendingPayments() {
    return this.history?.pagosPendientes.length ?? 0
  }

  async load({showLoading = false} = {}): Promise<void> {
    const answer = await this.latest(this.fetch({showLoading}))
    // Who does not give their PIN goes on with what they see.
    if (!answer || (answer === 'unasked' && this.history)) return
    runInAction(() => {
      this.hasFailed = typeof answer === 'string'
      if (typeof answer !== 'string') this.history = answer
    })
  }
}

export const walletMessages = perUser(() => new MessagesStore())

afterChargeNotice.add(() => {
  if (isOpen('/orvelpay')) void walletMessages().load()
})
