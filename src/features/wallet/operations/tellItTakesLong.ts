import {showAlert} from '@/design/dialogs'
import type {LastMessage} from '@/session/payments/followPayment'
import {afterMessage} from '@/features/payments'

/** The result of the payment is not known yet. */
export type Unclear = {kind: 'unclear'} & LastMessage

/** Tells the user that the result of an operation is not known yet, with what the back end said last. */
export const tellItTakesLong = ({message}: LastMessage) =>
  showAlert({
    // No error icon: the operation may still succeed.
    kind: 'info',
    title: 'Error al consultar la transacción',
    message: afterMessage(message, 'La operación está tomando más tiempo del esperado. Vuelva a revisar en 5 minutos'),
    primaryLabel: 'Aceptar',
  })
