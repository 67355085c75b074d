/*
 * Decides where a completed price leads: to the saved recipients if there are some, otherwise to
 * adding one if the wallet is active, and otherwise to activating the wallet. The order matters,
 * since saved recipients take precedence over the wallet check.
 */
import {openRoute} from '@/design/navigation'
import {remittancesLogScreenView} from '@/platform/analytics'
import {parseAmountText} from '../amounts'
import {openAddRecipient} from '../recipients/openAddRecipient'
import {destinationKey} from '../remittanceRecords'
import {tagRemittanceButton} from '../remittancesEvents'
import {isWalletActive, remittances} from '../RemittancesStore'
import type {SendMoneyState} from './SendMoneyState'

/** Continues from a price to the choice of the recipient. */
export function continueFromSimulatorTab({quote, option}: SendMoneyState): void {
  // Without a completed quote and a destination nothing is tagged or opened.
  if (quote.kind !== 'completed' || !option) return
  // Tagged before the branches, so the event is sent whichever page follows.
  tagRemittanceButton('remTrx_boton_continuar', 'remTrx', {
    monto: parseAmountText(quote.simulation.monto),
    modalidad: destinationKey(option),
  })
  if (remittances().recipients.length) {
    remittancesLogScreenView(319, '/remSimDes', 'Remesas simulación destinatarios elegir', 'remTrx')
    return openRoute('/remesas/elegir-destinatario')
  }
  // This branch logs no screen view here, unlike the other two.
  if (isWalletActive()) return openAddRecipient({withDestination: false})
  remittancesLogScreenView(314, '/remActOP', 'Remesas Activa Orvel Pay')
  openRoute('/remesas/activar-orvel-pay')
}
