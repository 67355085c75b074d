/*
 * Offers the ways to put money into the wallet: a bank transfer, cash, cards and, below them, the
 * user's salary. Each choice has a handler that logs the tap before it opens the next page. The
 * component observes the wallet store and shows only the title until there is a personal account.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text} from 'react-native'
import {openRoute} from '@/design/navigation'
import {kitBannerBlue, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {buildTextStyle, captionTextStyle12} from '@/design/text'
import {AmplitudService, walletLogFunnelScreenView} from '@/platform/analytics'
import {pesos} from '@/values/thousands'
import {openAccountData, openSalaryDeposit} from '../accountData/openAccountData'
import {logButton, logOptionButton} from '../walletEvents'
import {useLines} from '@/design/useLines'
import {wallet} from '../WalletStore'
import {ChoiceCard, ChoiceScreen} from './ChoiceCard'
import {cashLimit, recommended} from './limits'

export const TopUpChoiceScreen = observer(function TopUpChoiceScreen() {
  // Has to stay above the early return: a hook that is skipped while the account is missing would
  // break React's order of hooks once the account arrives. The leading space separates this text
  // from the bold words before it.
  const salary = useLines(' todos los meses\nen tu cuenta Orvel Pay')
  if (!wallet().personalAccount)
    return <ChoiceScreen title="Elige cómo abonar a tu cuenta Orvel Pay">{null}</ChoiceScreen>
  // The cash limit is asked for on each render, while the monthly limit for cards is fixed text
  // that has to be edited by hand.
  return (
    <ChoiceScreen title="Elige cómo abonar a tu cuenta Orvel Pay">
      <ChoiceCard
        badge={recommended}
        title="Transferencia Bancaria"
        subtitle={'Conoce los datos de tu\ncuenta Orvel Pay'}
        scene="lib/assets/anim/wallet_bank.json"
        onPress={topUpByTransfer}
      />
      <ChoiceCard
        icon="wallet_charge_cash.svg"
        title="Abona en efectivo"
        subtitle={`Hasta ${pesos(cashLimit('abonoEfectivo'))} sin costo en Tindra`}
        onPress={topUpWithCash}
      />
      <ChoiceCard
        icon="wallet_charge_card.svg"
        title="Abona con tus tarjetas"
        subtitle="Hasta $300.000 mensual"
        onPress={topUpWithCard}
      />
      <Tap onPress={receiveSalary} reach={0} style={styles.salary}>
        <Text style={[captionTextStyle12(kitNavyText), styles.text]}>
          <Text style={buildTextStyle({color: kitNavyText, size: 12, weight: 700})}>Abona y recibe tu sueldo</Text>
          {salary}
        </Text>
        <Picture name="coin_with_hand_icon.svg" width={56} height={56} />
      </Tap>
    </ChoiceScreen>
  )
})

function topUpByTransfer() {
  AmplitudService.logEvent('inicioAbonoTef')
  logOptionButton('oPayGen_card_abonoTef')
  return openAccountData('Abonar con Transferencia')
}

function topUpWithCash() {
  AmplitudService.logEvent('iniciaAbonoEfectivo', {nombre_cta: 'Abona efectivo'})
  openRoute('/orvelpay/efectivo/abono')
}

/**
 * The view of the card page is logged here, before the route opens, and not by the route itself.
 * `TopUpMethodScreen` opens the same route with a single tag of its own.
 */
function topUpWithCard() {
  AmplitudService.logEvent('inicioAbonoTarjeta')
  logButton('oPayGen_boton_abono')
  walletLogFunnelScreenView(137, '/oPayAbonoTar_abonoTarjetas', 'Orvel Pay - Abono Tarjetas', 'oPayAbonoTar')
  logOptionButton('oPayGen_card_abonoTar')
  openRoute('/orvelpay/abono/tarjeta')
}

function receiveSalary() {
  logOptionButton('oPayGen_card_abonoSueldo')
  return openSalaryDeposit()
}

/**
 * `flex: 1` gives the sentence the width that the picture leaves, so it wraps instead of pushing
 * the picture out of the row.
 */
const styles = StyleSheet.create({
  salary: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: 16,
    paddingRight: 12,
    paddingVertical: 8,
    borderRadius: 12,
    backgroundColor: kitBannerBlue,
  },
  text: {flex: 1},
})
