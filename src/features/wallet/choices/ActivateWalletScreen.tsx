import {openRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {PicturePage} from '@/design/PicturePage'
import {Text} from 'react-native'
import {kitGreyText} from '@/design/palette'
import {subtitleTextStyle} from '@/design/text'
import {logButton} from '../walletEvents'

/** For who scans a store's code for cash, or somebody's charge, and has no wallet. */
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
