import {openRoute} from '@/design/navigation'
import {AmplitudService} from '@/platform/analytics'
import {parseAmountText} from '../amounts'
import {showRemittancesHome} from '../openRemittances'
import type {Transfer} from '../remittanceRecords'
import {tagRemittanceButton} from '../remittancesEvents'
import {remittances} from '../RemittancesStore'
import {sendMoney} from '../simulator/SendMoneyState'

/** Requests today's price for the same transfer. If its recipient was deleted, the user has to choose one. */
export function repeatTransfer(transfer: Transfer, {fromReceipt = false} = {}): void {
  const option = remittances().optionOf(transfer)
  if (!option) return
  const money = sendMoney()
  const pesos = parseAmountText(transfer.monto ?? '')
  money.selectDestination(option)
  if (money.hasFixedAmounts) {
    const amount = Math.trunc(Number(transfer.monto_destino))
    // The user chooses another amount if this one is no longer offered.
    if (option.montos_fijos.includes(amount)) void money.selectFixedAmount(amount)
    else money.resetSimulation()
  } else if (pesos) {
    money.type('sent', String(pesos))
    void money.simulate()
  } else {
    money.resetSimulation()
  }

  const origen = fromReceipt ? 'Comprobante' : 'Movimientos'
  tagRemittanceButton(`remVer_boton_${origen.toLowerCase()}RepetirEnvio`, 'remVer')
  AmplitudService.logEvent('repetirEnvioRemesas', {origen})
  const recipient = remittances().findRecipient(transfer.destinatario_id)
  if (!recipient) return showRemittancesHome()
  remittances().selectRecipient(recipient)
  openRoute('/remesas/simulador')
}
