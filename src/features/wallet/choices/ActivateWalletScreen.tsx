import {openRoute} from '../../../design/navigation'
import {OrvelButton} from '../../../design/OrvelButton'
import {PicturePage} from '../../../design/PicturePage'
import {Text} from 'react-native'
import {kitGreyText} from '../../../design/palette'
import {subtitleTextStyle} from '../../../design/text'
import {logButton} from '../walletEvents'

/** For who scans a store's code for cash and has no wallet. */
export function ActivateWalletScreen() {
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
          <Text style={subtitleTextStyle({color: kitGreyText})}>{'Para realizar un abono o retiro en efectivo, '}</Text>
          necesitas activar tu cuenta Orvel Pay.
        </>
      }
      bottom={<OrvelButton label="Comenzar" wide onPressed={start} />}
    />
  )
}
