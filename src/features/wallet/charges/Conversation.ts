import {makeAutoObservable, observableRef, runInAction} from 'mobx'
import {formatDateEsCl} from '../../../values/dates'
import {latestOnly} from '../../../values/latest'
import {getSavedPinOrRequest} from '../../pin'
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
    const {fetch, phone} = this
    const asked = pinStatus === 'valid' ? fetch(pin, {aliasTelefono: phone}) : Promise.resolve('failed' as const)
    const answer = await this.latest(asked)
    if (!answer) return
    runInAction(() => {
      this.hasFailed = answer === 'failed'
      if (answer !== 'failed') this.messages = answer.mensajes
    })
  }
}
