/*
 * Holds two pages for a user whose account now exists. The first confirms the activation and leads
 * to `openFirstHome`. The second presents the first top-up and its options, and leaving it
 * withdraws the offer in the shared `firstFunding()` state before the wallet's home opens.
 */
import {runInAction} from 'mobx'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {OrvelButton} from '@/design/OrvelButton'
import {kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {PicturePage} from '@/design/PicturePage'
import {Screen} from '@/design/Screen'
import {bodyTextStyle16} from '@/design/text'
import {userDataState} from '@/session/appState'
import {greeting} from '@/values/words'
import {TopUpOptions} from '../choices/TopUpOptions'
import {firstFunding} from '../firstFunding'
import {logHomeView} from '../home/enterWallet'
import {openFirstHome} from '../openFirstHome'
import {returnToWalletHome} from '../WalletStore'

/**
 * The title joins the greeting by name and a fixed sentence with a line break. The name is read
 * when the page renders, so the user data has to be loaded by then.
 */
export const AccountActivatedScreen = () => (
  <PicturePage
    stays
    picture="lib/assets/anim/orvel_pay_new_account_success_page.json"
    pictureSize={240}
    title={`${greeting(userDataState.current.usuario.nombre, 'Listo')}\n Activaste tu cuenta`}
    titleSize={28}
    text="Comencemos con los primeros pasos para usar tu cuenta"
    bottom={<OrvelButton label="Ir a Orvel Pay" wide onPressed={openFirstHome} />}
  />
)

/** Shows the benefits of a first top-up to a user who has left it. */
export function FirstStepsScreen() {
  // The order matters: the offer is withdrawn first, so the wallet's home already finds
  // `isOffered` false when it comes to the front.
  const leave = () => {
    // MobX expects changes to observable state to happen inside an action, and this handler is a
    // plain function, hence the wrapper. The value of the assignment is returned and ignored.
    runInAction(() => (firstFunding().isOffered = false))
    logHomeView()
    returnToWalletHome()
  }
  return (
    <Screen hasCross hasSystemBack={false} onBack={leave}>
      <View style={styles.top}>
        <Picture name="wallet_first_recharge_header.svg" width={180} height={180} />
        <Heading size={24} style={styles.text}>
          Haz tu primer abono de saldo y comienza a usar tu cuenta
        </Heading>
        <Text style={[bodyTextStyle16(kitGreyText), styles.text]}>
          Obtén descuentos en combustible y acumula más puntos Brio al pagar en Orvel.
        </Text>
      </View>
      <TopUpOptions />
    </Screen>
  )
}

const styles = StyleSheet.create({
  top: {alignItems: 'center', rowGap: 12, marginBottom: 24},
  text: {textAlign: 'center'},
})
