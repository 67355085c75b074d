/*
 * Shows a page whose single button logs the tap and opens the wallet's sign-up. The `purpose` from
 * the route starts the sentence and gets a comma after it, so callers have to pass a phrase that
 * reads on into "necesitas activar tu cuenta Orvel Pay".
 */
import {openRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {PicturePage} from '@/design/PicturePage'
import {Text} from 'react-native'
import {kitGreyText} from '@/design/palette'
import {subtitleTextStyle} from '@/design/text'
import {logButton} from '../walletEvents'

/** Offers a wallet to a user who has scanned a code that needs one. */
export function ActivateWalletScreen({route: {params}}: {route: {params: {purpose: string}}}) {
  const start = () => {
    logButton('oPay_boton_comenzar_cuentaNoInscrita', 'oPay')
    openRoute('/orvelpay/inscripcion')
  }
  return (
    <PicturePage
      picture="orvel_pay_account_activate.svg"
      hasCross
      title="¡Activa Orvel Pay!"
      text={
        <>
          <Text style={subtitleTextStyle({color: kitGreyText})}>{`${params.purpose}, `}</Text>
          necesitas activar tu cuenta Orvel Pay.
        </>
      }
      bottom={<OrvelButton label="Comenzar" wide onPressed={start} />}
    />
  )
}
