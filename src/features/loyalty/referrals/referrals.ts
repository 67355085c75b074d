import {makeAutoObservable, runInAction} from 'mobx'
import {Loadable} from '@/design/loading/Loadable'
import {tellUnknown} from '@/network/change'
import {FBAppEvents, firebaseGenericTag, FirebaseTagEvents} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'
import {perUser} from '@/session/perUser'
import {tagBoth} from '../brioEvents'
import {explainRefusal, fetchReferralActivity, fetchReferralCode, redeemReferralCode} from './referralApi'
import {tellRefusal} from './tellRefusal'

const shortestCode = 8

async function fetchShare() {
  const share = await fetchReferralCode()
  if (!share) return undefined
  const {referidoId: codigoReferido} = share
  FirebaseTagEvents.logScreenView(192, '/ref_home', 'Referidos  - Home', 'ref')
  firebaseGenericTag('comparte_gana', {codigoReferido, id_equipo: getDeviceId()})
  void FBAppEvents.tagEvent('comparte_gana', {codigoReferido})
  return share
}

/** Invitations to friends, and the code that somebody else has sent. */
class ReferralController {
  readonly share = new Loadable(fetchShare)
  readonly activity = new Loadable(fetchReferralActivity)
  typedCode = ''
  /** Why the code that stands there was not taken. */
  refusal = ''

  constructor() {
    makeAutoObservable(this, {share: false, activity: false}, {autoBind: true})
  }

  type(text: string) {
    this.typedCode = text.toUpperCase()
    this.refusal = ''
  }

  get isComplete() {
    return this.typedCode.trim().length >= shortestCode
  }

  clearCode() {
    this.type('')
  }

  /** True when the code has brought its coupon; otherwise the person has been told why not, and can correct it. */
  async redeem(): Promise<boolean> {
    this.refusal = ''
    const answer = await redeemReferralCode(this.typedCode.trim())
    if (answer.kind === 'answer') {
      tagBoth('referidos_codigo_correcto')
      this.clearCode()
      return true
    }
    if (answer.kind === 'lost') {
      await tellUnknown(answer, {
        whether: 'tu código sirvió',
        next: 'Cuando tengas conexión, revisa si tu cupón está en “Mis cupones”.',
      })
    } else if (!answer.isSignedOut) {
      const {title, message, reason} = explainRefusal(answer)
      tagBoth('referidos_codigo_incorrecto', {tipo_de_error: reason})
      await tellRefusal(title, message)
      runInAction(() => (this.refusal = title))
    }
    return false
  }
}

export const referrals = perUser(() => new ReferralController())
