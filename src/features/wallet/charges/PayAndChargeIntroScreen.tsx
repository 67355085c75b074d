/*
 * Draws a fixed page that introduces paying and charging contacts. Its one button replaces the
 * current route with the payments and charges route instead of opening that on top.
 */
import {replaceRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {PicturePage} from '@/design/PicturePage'

export const PayAndChargeIntroScreen = () => (
  <PicturePage
    picture="wallet_contacts.svg"
    titleSize={20}
    pictureSize={240}
    hasCross
    title={'Transfiere o cobra dinero a tus\n contactos Orvel Pay'}
    text={
      'Elige a quien pagar o cobrar y autoriza tus \n transacciones con tu PIN de seguridad.\n¡Así de simple y rápido!'
    }
    bottom={<OrvelButton label="Comenzar" wide onPressed={() => replaceRoute('/orvelpay/cobros')} />}
  />
)
