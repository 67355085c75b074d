import {Text} from 'react-native'
import {OrvelButton} from '@/design/OrvelButton'
import {kitNavyText} from '@/design/palette'
import {PicturePage} from '@/design/PicturePage'
import {titleTextStyle16} from '@/design/text'
import {Tile} from '@/design/Tile'
import {userDataState} from '@/session/appState'
import {servicesPayRemoteSettings} from '@/session/remoteSettings'
import {openWalletFor} from '@/features/wallet'
import {askWalletActivation} from '../askWalletActivation'
import {tagBills} from '../billEvents'
import {openWalletForCheckout} from '../payment/startCheckout'

/** Where cards are not taken, the wallet is the only way to pay. */
export const needsWallet = () =>
  userDataState.current.usuario.estadoBilletera === 'none' && !servicesPayRemoteSettings.cardProcessorAsMethod

/** Over the first page of somebody who needs a wallet to pay anything. */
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

/** In the place of the checkout of somebody who can pay with nothing. */
export const WalletActivationScreen = () => (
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
    bottom={<OrvelButton label="Comenzar" wide onPressed={openWalletForCheckout} />}
  />
)
