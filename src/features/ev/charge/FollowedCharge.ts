import {makeAutoObservable} from 'mobx'
import type {Answer} from '@/network/operation'
import {poll, restOf, type Poll} from '@/network/poll'
import {getChargeStatus, type ChargeSession} from '../evApi'

const period = 3000

/** The charge that somebody is in the middle of, or was last, as far as the back end has told. */
export class FollowedCharge {
  id = ''
  session: ChargeSession | undefined = undefined
  /** When it began, by this phone's clock: the time runs on between two responses. */
  begunAt: number | undefined = undefined
  answeredAt: Date | undefined = undefined
  /** What is known is older than the last question. */
  hasFailed = false
  private asking: Poll | undefined = undefined

  constructor() {
    makeAutoObservable<this, 'asking'>(this, {asking: false}, {autoBind: true})
  }

  /** Nothing of an earlier one may show in it. */
  begin(id = '', session?: ChargeSession) {
    this.stop()
    this.id = id
    this.session = undefined
    this.begunAt = undefined
    this.answeredAt = undefined
    this.hasFailed = false
    if (session) this.take(session)
  }

  async ask(): Promise<Answer<ChargeSession>> {
    const answer = await getChargeStatus(this.id)
    this.note(answer)
    return answer
  }

  /** Asks again and again. Whatever is heard after that has been stopped changes nothing. */
  follow(hear: (answer: Answer<ChargeSession>) => 'again' | 'done', every = period) {
    this.stop()
    this.asking = poll(
      async isStopped => {
        const answer = await getChargeStatus(this.id)
        if (isStopped()) return 'done'
        this.note(answer)
        return hear(answer)
      },
      {every, isSteady: true, firstAfter: restOf(every, this.answeredAt)},
    )
  }

  stop() {
    this.asking?.stop()
  }

  private note(answer: Answer<ChargeSession>) {
    if (answer.kind === 'answer') this.take(answer.data)
    else this.hasFailed = true
  }

  take(session: ChargeSession) {
    this.session = session
    this.answeredAt = new Date()
    this.hasFailed = false
    if (session.seconds === undefined) return
    const begunAt = Date.now() - session.seconds * 1000
    // Responses take different times: small differences would make the shown time jump.
    if (this.begunAt === undefined || Math.abs(begunAt - this.begunAt) > 2000) this.begunAt = begunAt
  }
}
