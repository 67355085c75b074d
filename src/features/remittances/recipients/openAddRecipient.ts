import {openRoute} from '@/design/navigation'
import {AmplitudService} from '@/platform/analytics'
import {tagRemittanceButton} from '../remittancesEvents'
import {logStepView} from './stepEvents'

/** Opens the form for a new recipient, with a choice of destinations or for the one of the present price. */
export function openAddRecipient({withDestination = true} = {}): void {
  if (!withDestination) {
    tagRemittanceButton('remTrx_boton_agregarDestinatario')
    logStepView('personales')
  }
  openRoute('/remesas/agregar-destinatario', {withDestination})
}

export const logAddRecipient = (origen: 'Destinatarios' | 'Flujo Remesa') =>
  AmplitudService.logEvent('agregarDestinatarioRemesas', {origen})
