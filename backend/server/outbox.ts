/** What would leave by SMS, call or e-mail. */
export interface Message {
  via: 'sms' | 'call' | 'mail'
  to: string
  text: string
  code?: string
  at: number
}

export class Outbox {
  messages: Message[] = []

  constructor(
    private now: () => number,
    private onSend: (message: Message) => void = () => {},
  ) {}

  send(message: Omit<Message, 'at'>) {
    const sent = {...message, at: this.now()}
    this.messages.unshift(sent)
    this.onSend(sent)
  }
}
