import {openRoute} from '@/design/navigation'
import {AmplitudService} from '@/platform/analytics'
import {tagRemittanceButton} from '../remittancesEvents'
import {logStepView} from './stepEvents'

/** Adds somebody: for a destination that is still to be chosen, or for the one that has been simulated. */
export function openAddRecipient({withDestination = true} = {}): void {
  if (!withDestination) {
    tagRemittanceButton('remTrx_boton_agregarDestinatario')
    logStepView('personales')
  }
  openRoute('/remesas/agregar-destinatario', {withDestination})
}

export const logAddRecipient = (origen: 'Destinatarios' | 'Flujo Remesa') =>
  AmplitudService.logEvent('agregarDestinatarioRemesas', {origen})
