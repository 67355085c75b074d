import {AmplitudService, firebaseGenericTag} from '@/platform/analytics'
import {userDataState} from '@/session/appState'
import type {TransactionType} from '@/values/enumerations'

/* Analytics events of transfers, withdrawals, top-ups and payments. */

type ReportedOutflow = {type: TransactionType; pesos: number; bank: string}

export const logTransactionAnswer = ({type, pesos, bank}: ReportedOutflow, answer: string) =>
  AmplitudService.logEvent('respuestaTransaccionOrvelPay', {
    transaccion_tipo: type,
    monto: pesos,
    banco_destino: bank || 'Orvel Pay',
    respuesta_transaccion_orvel_pay: answer,
  })

/** Logs whether the wallet has accepted the operation. Its result comes later. */
export function logStartOfOutflow(outflow: ReportedOutflow, isAccepted: boolean, message: string): void {
  const {type, pesos} = outflow
  const details = {monto: pesos, tipo_fidelidad: userDataState.loyaltyName}
  if (type === 'add') {
    AmplitudService.logEvent(`respuestaAbonoTarjeta${isAccepted ? 'OK' : 'NOK'}`, {
      respuestas_abono_tarjeta: isAccepted || message || 'NOK',
    })
    if (isAccepted) firebaseGenericTag('billetera_carga_ok', details)
    else firebaseGenericTag('billetera_carga_nok')
    return
  }
  logTransactionAnswer(outflow, isAccepted ? 'OK' : message)
  if (type !== 'pay') return
  if (isAccepted) firebaseGenericTag('billetera_enviar_cerrado_ok_contactos', details)
  else firebaseGenericTag('billetera_enviar_cerrado_nok_contactos')
}
