/*
 * Keeps the user's own code with its sharing message, the activity of their invitations, and a
 * code that is being typed. `load` fetches the code before the activity, because the outcome of
 * the first decides whether the second reports its own failure. Typed text enters through `type`,
 * `isComplete` checks its length, and `redeem` sends it and then either empties the field or marks
 * it as wrong.
 */
import {makeAutoObservable, runInAction} from 'mobx'
import {FBAppEvents, firebaseGenericTag, FirebaseTagEvents} from '../../../platform/analytics'
import {getDeviceId} from '../../../platform/device'
import {perUser} from '../../../session/perUser'
import {tagBoth} from '../brioEvents'
import {
  fetchReferralActivity,
  fetchReferralCode,
  postReferralCode,
  type ReferralActivity,
  type ReferralShareData,
} from './referralApi'
import {tellRefusal} from './tellRefusal'

/**
 * Compared with the trimmed length: " AB12CD3 " has 9 characters but counts as 7, so it is not
 * complete.
 */
const shortestCode = 8

/** Invitations to friends, and the code that somebody else has sent. */
class ReferralController {
  share: ReferralShareData | 'loading' | 'failed' = 'loading'
  activity: ReferralActivity | 'loading' | 'failed' = 'loading'
  typedCode = ''
  isWrong = false

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  async load() {
    // Data that has already arrived stays in place during a reload.
    if (this.share === 'failed') this.share = 'loading'
    if (this.activity === 'failed') this.activity = 'loading'
    const hasCode = await this.loadCode()
    // Without a line the person has just been told of it.
    const activity = await fetchReferralActivity({tellsFailure: hasCode})
    // The code after an `await` is outside the action, hence `runInAction`. Without an answer,
    // 'loading' becomes 'failed', but activity loaded earlier is kept.
    runInAction(() => {
      if (activity) this.activity = activity
      else if (typeof this.activity === 'string') this.activity = 'failed'
    })
  }

  private async loadCode(): Promise<boolean> {
    const share = await fetchReferralCode()
    runInAction(() => (this.share = share ?? 'failed'))
    if (!share) return false
    const {referidoId: codigoReferido} = share
    FirebaseTagEvents.logScreenView(192, '/ref_home', 'Referidos  - Home', 'ref')
    firebaseGenericTag('comparte_gana', {codigoReferido, id_equipo: getDeviceId()})
    void FBAppEvents.tagEvent('comparte_gana', {codigoReferido})
    return true
  }

  type(text: string) {
    this.typedCode = text.toUpperCase()
    this.isWrong = false
  }

  get isComplete() {
    return this.typedCode.trim().length >= shortestCode
  }

  clearCode() {
    this.type('')
  }

  /** True when the code has brought its coupon; otherwise the person has been told why not, and can correct it. */
  async redeem(): Promise<boolean> {
    const answer = await postReferralCode(this.typedCode.trim())
    // Leaves the typed code as it is, so that it can be sent again.
    if (answer === 'failed') return false
    if (answer === 'taken') {
      tagBoth('referidos_codigo_correcto')
      this.clearCode()
      return true
    }
    tagBoth('referidos_codigo_incorrecto', {tipo_de_error: answer.reason})
    await tellRefusal(answer.title, answer.message)
    runInAction(() => (this.isWrong = true))
    return false
  }
}

export const referrals = perUser(() => new ReferralController())
