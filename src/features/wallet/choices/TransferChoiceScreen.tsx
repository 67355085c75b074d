import {observer} from 'mobx-react-lite'
import {kitDoneGreen, kitErrorRed} from '@/design/palette'
import {AmplitudService, firebaseGenericTag} from '@/platform/analytics'
import {openPayAndCharge} from '../charges/openCharges'
import {pendingPayments} from '../charges/messages/MessagesStore'
import {checkTransferOnboarding} from '../transfers/openTransfers'
import {logPayAndChargeView} from '../walletEvents'
import {ChoiceCard, ChoiceScreen} from './ChoiceCard'
import {BankWithdrawalCard} from './WithdrawalChoiceScreen'

function pendingPaymentsBadge(count: number | undefined) {
  // Keeps the badge's room, so that the cards below don't move under a touch.
  if (count === undefined) return {text: ' ', color: 'transparent'}
  if (count < 1) return {text: 'Sin pendientes', color: kitDoneGreen}
  return {text: count === 1 ? '1 pago pendiente' : `${count} pagos pendientes`, color: kitErrorRed}
}

export const TransferChoiceScreen = observer(function TransferChoiceScreen() {
  return (
    <ChoiceScreen title="Elige cómo transferir tu dinero">
      <ChoiceCard
        badge={pendingPaymentsBadge(pendingPayments())}
        title={'Cobra y paga entre\nusuarios Orvel Pay'}
        subtitle="Más rápido"
        scene="lib/assets/anim/wallet_transfer.json"
        onPress={payAndCharge}
      />
      <ChoiceCard
        icon="wallet_pay.svg"
        title="Transfiere a otras cuentas"
        subtitle="Envía dinero a terceros"
        onPress={transferToOthers}
      />
      <BankWithdrawalCard />
    </ChoiceScreen>
  )
})

function payAndCharge() {
  logPayAndChargeView()
  return openPayAndCharge()
}

function transferToOthers() {
  AmplitudService.logEvent('inicioTef')
  firebaseGenericTag('opayModal_transferir')
  return checkTransferOnboarding()
}
