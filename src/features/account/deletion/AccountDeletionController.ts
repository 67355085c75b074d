import {makeAutoObservable} from 'mobx'
import {showAlert} from '../../../design/dialogs'
import {openRoute} from '../../../design/navigation'
import {perUser} from '../../../session/perUser'
import {showRefusal} from '../accountCall'
import {confirmDeletionOtp, requestDeletionOtp, type CodeChannel} from './deletionApi'
import {logDeletionConfirmed, logDeletionReasonNext, logDeletionRefused, logWalletRefusal} from './deletionEvents'

export const deletionReasons = [
  'Problemas de funcionamiento de la app',
  'Pocos beneficios y promociones',
  'Tengo otra app para carga de combustibles',
  'Otro',
]

/** How the back end says that somebody has a wallet, and that there is another reason against it. */
const hasWallet = 3
const notAllowed = 5

const walletText =
  'Eres cliente de Orvel Pay y por motivos de seguridad debes contactarte con el equipo de soporte para eliminar tu cuenta.'

/** Keeps what was written when the person leaves and comes back. */
export class AccountDeletionController {
  reason = ''
  comment = ''

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  chooseReason(reason: string) {
    this.reason = reason
  }

  typeComment(text: string) {
    this.comment = text
  }

  async sendDeletionCode({isResend = false, channel = 'sms' as CodeChannel} = {}) {
    logDeletionReasonNext(this.reason)
    const {error} = await requestDeletionOtp(channel)
    if (error) return showRefusal(error)
    if (channel === 'llamada') await tell('Te estamos llamando', 'Tu teléfono debe sonar en 3..2..')
    else if (isResend) await tell('¡Reenviado!', 'El nuevo SMS debe estar por llegar.')
    else openRoute('/perfil/eliminar-cuenta/codigo')
  }

  async submitDeletionCode(code: string) {
    const {reason, comment} = this
    const {error} = await confirmDeletionOtp(code, reason, comment)
    if (!error) {
      openRoute('/perfil/cuenta-eliminada')
      return logDeletionConfirmed(comment)
    }
    if (!error.statusCode && (error.code === hasWallet || error.code === notAllowed)) {
      const isCustomer = error.code === hasWallet
      openRoute('/perfil/cuenta-no-eliminada', {message: isCustomer ? walletText : error.message, canCall: isCustomer})
      return logWalletRefusal()
    }
    if (!error.statusCode) logDeletionRefused(comment)
    await showRefusal(error)
  }
}

const tell = (title: string, message: string) => showAlert({kind: 'info', title, message, primaryLabel: 'Aceptar'})

export const accountDeletion = perUser(() => new AccountDeletionController())
