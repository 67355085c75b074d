import {makeAutoObservable, runInAction} from 'mobx'
import {tellFailure, tellUnknown} from '@/network/change'
import {perUser} from '@/session/perUser'
import {tagBoth} from '../brioEvents'
import {explainRefusal, redeemReferralCode, tryLater} from './referralApi'
import {tellRefusal} from './tellRefusal'

const minCodeLength = 8

/** The form for a code from a friend or a campaign. */
export class CodeEntry {
  typedCode = ''
  /** Why the back end refused the typed code; empty before that. */
  refusal = ''
  /** May be shorter than the codes that users type. */
  private linkedCode: string | undefined = undefined

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  type(text: string) {
    this.typedCode = text.toUpperCase()
    this.refusal = ''
  }

  takeFromLink(code: string) {
    this.type(code)
    this.linkedCode = this.typedCode
  }

  get isComplete() {
    return this.typedCode.trim().length >= minCodeLength || this.typedCode === this.linkedCode
  }

  clearCode() {
    this.type('')
  }

  /** Returns `true` when the code was accepted. Otherwise the user has read why not, and can correct it. */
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
        next: 'Revisa si tu cupón está en “Mis cupones”.',
      })
    } else if (answer.isSignedOut || !answer.code) {
      // The request has failed for a reason other than the code.
      await tellFailure(answer, {message: tryLater})
    } else {
      const {title, message, reason} = explainRefusal(answer)
      tagBoth('referidos_codigo_incorrecto', {tipo_de_error: reason})
      await tellRefusal(title, message)
      runInAction(() => (this.refusal = title))
    }
    return false
  }
}

/**
 * The code that the user types after opening the form from the invitations or a checkout. Kept until it is redeemed.
 */
export const keptCode = perUser(() => new CodeEntry())
