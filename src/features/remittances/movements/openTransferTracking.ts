/*
 * Logs the screen view and the selection, then opens the tracking page with the whole transfer.
 * The logged status is the Spanish label, or undefined if the transfer has none.
 */
import {openRoute} from '@/design/navigation'
import {AmplitudService, remittancesLogScreenView} from '@/platform/analytics'
import type {Transfer} from '../remittanceRecords'
import {transferStatusText} from './transferStatus'

export function openTransferTracking(transfer: Transfer): void {
  remittancesLogScreenView(327, '/remTra', 'Remesas Tracking', 'remVer')
  AmplitudService.logEvent('seleccionTransferenciaRemesas', {
    estado_transferencia: transfer.estado_remesa && transferStatusText[transfer.estado_remesa],
  })
  openRoute('/remesas/seguimiento', {transfer})
}
