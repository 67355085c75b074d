import {makeAutoObservable, observableRef, runInAction} from 'mobx'
import {formatDateEsCl} from '../../../values/dates'
import {latestOnly} from '../../../values/latest'
import {getSavedPinOrRequest} from '../../pin'
import {fetchMessages, type WalletMessage} from '../messages/messagesApi'

/** What has gone to and fro with one contact. */
export class Conversation {
  /** Nothing before the first answer; one that fails leaves it as it was. */
  messages: WalletMessage[] | undefined = undefined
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

  get days(): {day: string; messages: WalletMessage[]}[] {
    const days = new Map<string, WalletMessage[]>()
    for (const message of this.messages ?? []) {
      const day = formatDateEsCl(new Date(message.mensajeFechaEpoch * 1000))
      days.set(day, [...(days.get(day) ?? []), message])
    }
    return [...days].map(([day, messages]) => ({day, messages}))
  }

  async load(): Promise<void> {
    const {pinStatus, pin} = await getSavedPinOrRequest()
    if (pinStatus !== 'valid') return
    const answer = await this.latest(this.fetch(pin, {aliasTelefono: this.phone}))
    if (typeof answer === 'object') runInAction(() => (this.messages = answer.mensajes))
  }
}
