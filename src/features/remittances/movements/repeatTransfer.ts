import {openRoute} from '@/design/navigation'
import {AmplitudService} from '@/platform/analytics'
import {parseAmountText} from '../amounts'
import {showRemittancesHome} from '../openRemittances'
import type {DestinationOption, Transfer} from '../remittanceRecords'
import {tagRemittanceButton} from '../remittancesEvents'
import {remittances} from '../RemittancesStore'
import type {SendMoneyState} from '../simulator/SendMoneyState'

/** Requests today's price for the same transfer. If its recipient was deleted, the user has to choose one. */
export function repeatTransfer(transfer: Transfer, money: SendMoneyState, {fromReceipt = false} = {}): void {
  const option = remittances().optionOf(transfer)
  if (!option) return
  money.selectDestination(option)
  const origen = fromReceipt ? 'Comprobante' : 'Movimientos'
  tagRemittanceButton(`remVer_boton_${origen.toLowerCase()}RepetirEnvio`, 'remVer')
  AmplitudService.logEvent('repetirEnvioRemesas', {origen})
  const recipient = remittances().findRecipient(transfer.destinatario_id)
  if (recipient) openRoute('/remesas/simulador', {recipient})
  else showRemittancesHome()
  // Requested last, because the page that shows the price also shows a failure, and has to be open.
  void requestPrice(transfer, option, money)
}

function requestPrice(
  {monto, monto_destino}: Transfer,
  {montos_fijos}: DestinationOption,
  {hasFixedAmounts, selectFixedAmount, type, simulate, resetSimulation}: SendMoneyState,
): Promise<void> | void {
  const received = Math.trunc(Number(monto_destino))
  const pesos = parseAmountText(monto ?? '')
  // The user chooses another amount if this one is no longer offered.
  if (hasFixedAmounts) return montos_fijos.includes(received) ? selectFixedAmount(received) : resetSimulation()
  if (!pesos) return resetSimulation()
  type('sent', String(pesos))
  return simulate()
}
