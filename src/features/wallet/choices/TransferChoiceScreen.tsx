import {observer} from 'mobx-react-lite'
import {kitDoneGreen, kitErrorRed} from '@/design/palette'
import {AmplitudService, firebaseGenericTag} from '@/platform/analytics'
import {openPayAndCharge} from '../charges/openCharges'
import {pendingPayments} from '../charges/messages/MessagesStore'
import {checkTransferOnboarding} from '../transfers/openTransfers'
import {logPayAndChargeView} from '../walletEvents'
import {ChoiceCard, ChoiceScreen} from './ChoiceCard'
import {BankWithdrawalCard} from './WithdrawalChoiceScreen'

function pendingPaymentsText(count: number) {
  if (count < 1) return 'Sin pendientes'
  return count === 1 ? '1 pago pendiente' : `${count} pagos pendientes`
}

export const TransferChoiceScreen = observer(function TransferChoiceScreen() {
  const count = pendingPayments()
  return (
    <ChoiceScreen title="Elige cómo transferir tu dinero">
      <ChoiceCard
        badge={
          count === undefined
            ? undefined
            : {text: pendingPaymentsText(count), color: count < 1 ? kitDoneGreen : kitErrorRed}
        }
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
