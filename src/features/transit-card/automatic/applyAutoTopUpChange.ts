import {openRoute} from '@/design/navigation'
import {returnToZezHome, transitCards} from '../TransitCardStore'
import {zezComplaint, type ZezPayment} from '../zezApi'
import {changeAutoTopUp, tellCardUnchanged} from '../zezChanges'
import {logZezView, tagZez} from '../zezEvents'
import type {ZezCard} from '../zezRecords'

/** Sets the amount of the nightly top-up. 0 ends it. Returns `false` when nothing was changed. */
export async function applyAutoTopUpChange(card: ZezCard, pesos: number, payment: ZezPayment): Promise<boolean> {
  const isOn = pesos > 0
  const details = {Accion: isOn ? 'CREAR/EDITAR' : 'ELIMINAR', MP: payment.tipoFormaPago, Monto: pesos}
  const answer = await changeAutoTopUp(card.tarjetaId, pesos, payment)
  if (answer.kind !== 'answer') {
    tagZez('Inscripcion_ALT_Error', {...details, Mensaje: zezComplaint(answer)})
    await tellCardUnchanged(answer, `tu recarga automática ${isOn ? 'quedó programada' : 'se eliminó'}`)
    // The card was deleted on another phone, and the amount must not be used for another one.
    if (!transitCards().isKept(card)) returnToZezHome()
    return false
  }
  tagZez('Inscripcion_ALT_Exito', {...details, Mensaje: 'SUCCESS'})
  logZezView('automaticSuccess')
  openRoute('/zez/carga-automatica/lista', isOn ? {pesos} : {})
  return true
}
