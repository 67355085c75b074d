import {Text} from 'react-native'
import {OrvelButton} from '@/design/OrvelButton'
import {kitNavyText} from '@/design/palette'
import {PicturePage} from '@/design/PicturePage'
import {titleTextStyle16} from '@/design/text'
import {Tile} from '@/design/Tile'
import {userDataState} from '@/session/appState'
import {servicesPayRemoteSettings} from '@/session/remoteSettings'
import {useFlow} from '@/session/useFlow'
import {openWalletFor} from '@/features/wallet'
import {askWalletActivation} from '../askWalletActivation'
import {tagBills} from '../billEvents'
import {checkout} from '../payment/CheckoutStore'
import {openWalletForCheckout} from '../payment/startCheckout'

/** Returns whether the user can't pay without opening a wallet, because cards are not accepted. */
export const needsWallet = () =>
  userDataState.current.usuario.estadoBilletera === 'none' && !servicesPayRemoteSettings.cardProcessorAsMethod

/** Offers to open a wallet to a user who opens bill payment and can't pay without one. */
export async function showWalletActivation(): Promise<void> {
  const choice = await askWalletActivation()
  if (choice === 'activate') void openWalletFor()
  if (choice) tagBills('modal_confirmacion_clic', 'pagCueOnb', `pagCueOnb_[${labels[choice]}]`, 23)
}

const labels = {activate: 'Activar', skip: 'Omitir'}

export function WalletActivationCard() {
  const open = () => {
    void openWalletFor()
    tagBills('card_clic', 'pagCueOnb', 'pagCueOnb_card_clic_ActivaOrvelPay', 22)
  }
  return (
    <Tile picture="orvel-pay.svg" title="Activa Orvel Pay" text="Paga tus cuentas solo con Orvel Pay" onPress={open} />
  )
}

/** Replaces the checkout of a user who can't pay without a wallet. */
export function WalletActivationScreen() {
  const {accounts} = useFlow(checkout)
  return (
    <PicturePage
      picture="activate-orvelpay-landscape.svg"
      stays
      title="¡Activa Orvel Pay!"
      text={
        <>
          <Text style={titleTextStyle16(kitNavyText)}>Para realizar el pago de tus cuentas,</Text> necesitas activar tu
          cuenta Orvel Pay.
        </>
      }
      hasCross
      bottom={<OrvelButton label="Comenzar" wide onPressed={() => openWalletForCheckout(accounts)} />}
    />
  )
}
