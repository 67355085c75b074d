/** Messages that would be sent by SMS, call or e-mail, or as a push to a closed app. */
export interface Message {
  via: 'sms' | 'call' | 'mail' | 'push'
  to: string
  text: string
  code?: string
  at: number
}

/** Limits the memory, because anybody can request messages. The oldest ones are deleted. */
const maxMessages = 10_000

export class Outbox {
  messages: Message[] = []

  constructor(
    private now: () => number,
    private onSend: (message: Message) => void = () => {},
  ) {}

  send(message: Omit<Message, 'at'>) {
    const sent = {...message, at: this.now()}
    this.messages.unshift(sent)
    if (this.messages.length > maxMessages) this.messages.pop()
    this.onSend(sent)
  }
}
