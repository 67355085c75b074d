import {when} from 'mobx'
import {observer} from 'mobx-react-lite'
import {openRoute} from '@/design/navigation'
import {kitBlue} from '@/design/palette'
import {AmplitudService, firebaseGenericTag} from '@/platform/analytics'
import {userDataState} from '@/session/appState'
import {ownBankAccounts} from '../funding/withdrawal/ownAccounts'
import {logWalletView} from '../walletEvents'
import {ChoiceCard, ChoiceScreen} from './ChoiceCard'

export const WithdrawalChoiceScreen = observer(function WithdrawalChoiceScreen() {
  return (
    <ChoiceScreen title="Elige cómo retirar dinero desde tu cuenta Orvel Pay">
      <ChoiceCard
        badge={{text: 'Nuevo', color: kitBlue}}
        title="Retira efectivo"
        subtitle={'Hasta $30.000 sin costo\nen Tindra'}
        scene="lib/assets/anim/wallet_cash_withdrawal.json"
        onPress={withdrawCash}
      />
      <BankWithdrawalCard />
    </ChoiceScreen>
  )
})

export const BankWithdrawalCard = () => (
  <ChoiceCard
    icon="wallet_withdrawal_bank.svg"
    title="Retira a tu cuenta bancaria"
    subtitle="Transfiere a tus cuentas"
    onPress={withdrawToBank}
  />
)

function withdrawCash() {
  AmplitudService.logEvent('iniciaRetiroEfectivo', {nombre_cta: 'Retira efectivo'})
  openRoute('/orvelpay/efectivo/retiro')
}

function withdrawToBank() {
  openRoute('/orvelpay/retiro/banco')
  when(
    () => !!ownBankAccounts().value || ownBankAccounts().hasFailed,
    () => {
      // Users without a bank account only see the introduction.
      if (ownBankAccounts().value?.length !== 0) logWithdrawalStart()
    },
  )
}

function logWithdrawalStart() {
  firebaseGenericTag('billetera_home_retirar', {tipo_fidelidad: userDataState.loyaltyName})
  firebaseGenericTag('billetera_home_retirar')
  logWalletView(134, 'retirar', 'Retirar Dinero')
  AmplitudService.logEvent('inicioRetiroTef')
}
