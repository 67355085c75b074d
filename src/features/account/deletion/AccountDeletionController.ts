/*
 * Holds the state of the account deletion and carries out its two requests: one for a code, and
 * one that confirms the deletion with that code. The pages write the reason and comment into the
 * form, and the confirmation sends both along. Each result leads to a page or a dialog, and most
 * are logged. A confirmation without a response is remembered, because it changes how the next one
 * is read.
 */
import {makeAutoObservable} from 'mobx'
import {showAlert} from '@/design/dialogs'
import {openRoute, resetToRoute} from '@/design/navigation'
import {tellUnmade} from '@/network/change'
import {perUser} from '@/session/perUser'
import {refusalTitle, saysNo, tellUnsent} from '../accountStep'
import {deleteAccount, requestDeletionOtp, type CodeChannel} from './deletionApi'
import {logDeletionConfirmed, logDeletionReasonNext, logDeletionRefused, logWalletRefusal} from './deletionEvents'

/**
 * The chosen text itself is sent as the reason and serves as the key of its tile, so the entries
 * must differ.
 */
export const deletionReasons = [
  'Problemas de funcionamiento de la app',
  'Pocos beneficios y promociones',
  'Tengo otra app para carga de combustibles',
  'Otro',
]

/** Refusal codes: the user has a wallet, or can't delete the account for another reason. */
const hasWallet = '3'
/**
 * Compared as text, although the response carries a number.
 */
const notAllowed = '5'

const walletText =
  'Eres cliente de Orvel Pay y por motivos de seguridad debes contactarte con el equipo de soporte para eliminar tu cuenta.'

/** The form for deleting the account. Keeps its text when the user leaves the page and comes back. */
export class AccountDeletionController {
  reason = ''
  comment = ''
  /** The previous request had no response, so that the account may be deleted already. */
  private mayBeDone = false

  constructor() {
    // `autoBind` lets the pages pass methods such as `typeComment` and `submitDeletionCode` as
    // bare callbacks.
    makeAutoObservable(this, {}, {autoBind: true})
  }

  chooseReason(reason: string) {
    this.reason = reason
  }

  typeComment(text: string) {
    this.comment = text
  }

  /**
   * Without arguments this is the first SMS, which opens the code page. A resend or a call starts
   * on that page, so it only shows an alert. The channel is tested first: a call that is also a
   * resend gets the call's text.
   */
  async sendDeletionCode({isResend = false, channel = 'sms' as CodeChannel} = {}) {
    logDeletionReasonNext(this.reason)
    const answer = await requestDeletionOtp(channel)
    if (answer.kind !== 'answer') return tellUnsent(answer, refusalTitle)
    if (channel === 'llamada') await tell('Te estamos llamando', 'Tu teléfono debe sonar en 3..2..')
    else if (isResend) await tell('¡Reenviado!', 'El nuevo SMS debe estar por llegar.')
    else openRoute('/perfil/eliminar-cuenta/codigo')
  }

  async submitDeletionCode(code: string) {
    // Read before the request, so that the event logs the comment that was sent, even if the field
    // changes meanwhile.
    const {reason, comment} = this
    const answer = await deleteAccount(
      {otp: code, motivoEliminacion: reason, comentarioEliminacion: comment},
      this.mayBeDone,
    )
    this.mayBeDone = answer.kind === 'lost'
    if (answer.kind === 'answer') {
      // Also closes the account's pages, which would request deleted data.
      resetToRoute('/perfil/cuenta-eliminada')
      return logDeletionConfirmed(comment)
    }
    // Code 3 shows `walletText` and offers a call, while code 5 shows the back end's reason
    // without one. Other refusals, such as code 1, continue to the dialog below.
    if (answer.kind === 'refused' && (answer.code === hasWallet || answer.code === notAllowed)) {
      const canCall = answer.code === hasWallet
      openRoute('/perfil/cuenta-no-eliminada', {message: canCall ? walletText : answer.message, canCall})
      return logWalletRefusal()
    }
    // Leaves out lost responses and refusals by a gateway, which say nothing about the code.
    if (saysNo(answer)) logDeletionRefused(comment)
    await tellUnmade(answer, {
      title: refusalTitle,
      button: 'Aceptar',
      message: 'No pudimos eliminar tu cuenta. Inténtalo de nuevo.',
      whether: 'tu cuenta se eliminó',
      next: answer.message ? 'Pide otro código e inténtalo de nuevo.' : 'Ingresa el código otra vez.',
    })
  }
}

const tell = (title: string, message: string) => showAlert({kind: 'info', title, message, primaryLabel: 'Aceptar'})

export const accountDeletion = perUser(() => new AccountDeletionController())
