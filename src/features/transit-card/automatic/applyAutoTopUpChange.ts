import {openRoute} from '@/design/navigation'
import {returnToZezHome, transitCards} from '../TransitCardStore'
import {zezComplaint, type ZezPayment} from '../zezApi'
import {changeAutoTopUp, tellCardUnchanged} from '../zezChanges'
import {logZezView, tagZez} from '../zezEvents'
import type {ZezCard} from '../zezRecords'

/** Keeps a card filled up to an amount from now on; 0 ends it. False when all is as it was. */
export async function applyAutoTopUpChange(card: ZezCard, pesos: number, payment: ZezPayment): Promise<boolean> {
  const isOn = pesos > 0
  const details = {Accion: isOn ? 'CREAR/EDITAR' : 'ELIMINAR', MP: payment.tipoFormaPago, Monto: pesos}
  const answer = await changeAutoTopUp(card.tarjetaId, pesos, payment)
  if (answer.kind !== 'answer') {
    tagZez('Inscripcion_ALT_Error', {...details, Mensaje: zezComplaint(answer)})
    await tellCardUnchanged(answer, `tu recarga automática ${isOn ? 'quedó programada' : 'se eliminó'}`)
    // Deleted on another phone: what was chosen for it is for no other card.
    if (!transitCards().isKept(card)) returnToZezHome()
    return false
  }
  tagZez('Inscripcion_ALT_Exito', {...details, Mensaje: 'SUCCESS'})
  logZezView('automaticSuccess')
  openRoute('/zez/carga-automatica/lista', isOn ? {pesos} : {})
  return true
}
