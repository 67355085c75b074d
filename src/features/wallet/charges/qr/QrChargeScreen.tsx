/*
 * Shows a charge as a QR code with a countdown, and swaps the whole page when the state of the
 * wait changes. `QrChargeWait` owns that state and does the polling; the observer renders again
 * when a value it has read changes. The state goes from 'shown' to 'paid', or to 'asking' when the
 * time is over, and from there to 'paid' or 'expired'.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {showConfirm} from '@/design/dialogs'
import {closeRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {OrvelLoader} from '@/design/OrvelLoader'
import {kitBannerBlue, kitBlue, kitGreyText, kitNavyText} from '@/design/palette'
import {PicturePage} from '@/design/PicturePage'
import {QrCode} from '@/design/pictures/QrCode'
import {Screen} from '@/design/Screen'
import {bodyTextStyle14, bodyTextStyle16, buildTextStyle, captionTextStyle12, mediumTextStyle} from '@/design/text'
import {AmplitudService} from '@/platform/analytics'
import {pesos as inPesos} from '@/values/thousands'
import {returnToWalletHome} from '../../WalletStore'
import type {QrCharge} from './qrChargesApi'
import {QrChargeWait} from './QrChargeWait'

type Params = {route: {params: {charge: QrCharge; pesos: number; comment: string}}}

/** Shows the QR code until another user has paid it. */
export const QrChargeScreen = observer(function QrChargeScreen({route: {params}}: Params) {
  const {charge, pesos, comment} = params
  // The initialiser runs once per mounted page, so later renders keep the same wait with its timer
  // and PIN.
  const [wait] = useState(() => new QrChargeWait(charge))
  // `start` returns the function that stops the polling and the countdown, and React calls it when
  // the page is unmounted.
  useEffect(() => wait.start(), [wait])
  // These returns must stay below the hooks, which React needs in the same order on every render.
  if (wait.state === 'paid') return <QrChargePaid pesos={pesos} />
  if (wait.state === 'expired') return <QrChargeExpired />
  // The countdown rounds to whole seconds: 0.4 seconds after the expiry it still gives zero and
  // the code stays, while 0.6 seconds after it gives -1 and this page appears.
  if (wait.state === 'asking') return <QrChargeAsking />
  return (
    <Screen title="QR de cobro" onBack={() => askToLeave(wait)} contentStyle={styles.content}>
      <Text style={buildTextStyle({color: kitNavyText, size: 32, weight: 700})}>{inPesos(pesos)}</Text>
      {!!comment && <Text style={[bodyTextStyle16(kitGreyText), styles.centred]}>{comment}</Text>}
      <QrCode text={charge.deeplink} size={264} label="Cobro Orvel Pay" logo="lib/assets/wallet_account_logo_bg.png" />
      <View role="timer" style={styles.validity}>
        <Text style={bodyTextStyle14(kitGreyText)}>Validez del código</Text>
        <View style={styles.time}>
          <Text style={mediumTextStyle(kitBlue)}>{wait.timeText}</Text>
        </View>
      </View>
      <Text style={[captionTextStyle12(kitGreyText), styles.centred, styles.foot]}>
        Solo pueden escanear el QR, clientes con cuenta activa Orvel Pay
      </Text>
    </Screen>
  )
})

/**
 * Polling and countdown go on while the dialog is open, so `wait.state` has to be read after the
 * answer.
 */
async function askToLeave(wait: QrChargeWait) {
  const choice = await showConfirm({
    title: '¿Quieres salir de Cobro QR?',
    primaryLabel: 'Salir',
    secondaryLabel: 'Cancelar',
  })
  // The charge may have been paid or expired meanwhile: then the user still has to see that.
  if (choice === 'primary' && wait.state === 'shown') closeRoute()
}

function QrChargePaid({pesos}: {pesos: number}) {
  // Shared by the button and the back action, so both log the event and go to the wallet's home,
  // not back to the amount.
  const leave = () => {
    AmplitudService.logEvent('cobroQRPagado', {nombre_cta: 'Volver a inicio'})
    returnToWalletHome()
  }
  return (
    <PicturePage
      picture="orvel_pay_icon_cash_transaction_success.svg"
      title={`¡Tu cobro de ${inPesos(pesos)} fue realizado exitosamente!`}
      onBack={leave}
      bottom={<OrvelButton label="Volver al inicio" wide onPressed={leave} />}
    />
  )
}

/**
 * Shown after the code has expired, until it is known whether it was paid before. Until then the user must not create
 * another one.
 */
const QrChargeAsking = () => (
  <PicturePage
    picture="time_quarter.svg"
    title="Estamos revisando si te pagaron"
    text="Tu código ya caducó. Espera un momento antes de generar otro."
    bottom={<OrvelButton label="Salir" wide style={OrvelButtonStyle.outlined} onPressed={returnToWalletHome} />}
  >
    <OrvelLoader size={56} />
  </PicturePage>
)

/**
 * "Generar otro QR" closes this page and uncovers the amount page, whose fields were cleared when
 * this charge was created.
 */
const QrChargeExpired = () => (
  <PicturePage
    picture="timeout_transaction.svg"
    title="El QR de pago ha caducado"
    text="Por favor, solicita un nuevo código"
    bottom={
      <>
        <OrvelButton label="Salir" wide style={OrvelButtonStyle.outlined} onPressed={returnToWalletHome} />
        <OrvelButton label="Generar otro QR" wide onPressed={closeRoute} />
      </>
    }
  />
)

/**
 * The automatic margin pushes `foot` to the end of the free space, and `minWidth` keeps the time
 * badge from shrinking with shorter texts.
 */
const styles = StyleSheet.create({
  content: {alignItems: 'center', rowGap: 16},
  centred: {textAlign: 'center'},
  validity: {flexDirection: 'row', alignItems: 'center', columnGap: 8},
  time: {minWidth: 56, alignItems: 'center', paddingVertical: 4, borderRadius: 8, backgroundColor: kitBannerBlue},
  foot: {marginTop: 'auto'},
})
