import {makeAutoObservable} from 'mobx'
import type {Answer} from '@/network/operation'
import {poll, type Poll} from '@/network/poll'
import {restOf} from '@/values/pause'
import {getChargeStatus, type ChargeSession} from '../evApi'

const period = 3000

/** The current or last charge, as of the last response. */
export class FollowedCharge {
  id = ''
  session: ChargeSession | undefined = undefined
  /** When the charge began, by this phone's clock. The elapsed time is counted from here between two responses. */
  begunAt: number | undefined = undefined
  answeredAt: Date | undefined = undefined
  /** The last request has failed, so that `session` is outdated. */
  hasFailed = false
  private asking: Poll | undefined = undefined

  constructor() {
    makeAutoObservable<this, 'asking'>(this, {asking: false}, {autoBind: true})
  }

  /** Replaces the earlier charge and all its data. */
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

  /** Polls the charge. Responses after `stop` are ignored. */
  follow(onAnswer: (answer: Answer<ChargeSession>) => 'again' | 'done', every = period) {
    this.stop()
    this.asking = poll(
      async isStopped => {
        const answer = await getChargeStatus(this.id)
        if (isStopped()) return 'done'
        this.note(answer)
        return onAnswer(answer)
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
    // Small differences come from the duration of the requests, and would make the elapsed time jump.
    if (this.begunAt === undefined || Math.abs(begunAt - this.begunAt) > 2000) this.begunAt = begunAt
  }
}
