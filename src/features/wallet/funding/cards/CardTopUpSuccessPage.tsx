/*
 * Shows the result of a finished card top-up: the amount taken from the movement, advice about
 * bank transfers and the buttons that lead on. The page closes nothing itself. Leaving is left to
 * the caller through onLeave, while the receipt opens as a further route that is given the same
 * movement.
 */
import {useFocusEffect} from '@react-navigation/native'
import {StyleSheet, Text, View} from 'react-native'
import {openRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitCardBorder, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {PicturePage} from '@/design/PicturePage'
import {bodyTextStyle14} from '@/design/text'
import {firebaseGenericTag, walletLogFunnelScreenView} from '@/platform/analytics'
import {pesos as inPesos} from '@/values/thousands'
import type {WalletMovement} from '../../walletData'

type SuccessProps = {
  movement: WalletMovement
  /**
   * Leaves a single "Continuar" button, without the way to the receipt.
   */
  isForCheckout?: boolean
  /** The page was opened from a list of movements, to which the back button returns. */
  isFromList?: boolean
  /**
   * Runs for "Continuar" and for "Ir al inicio" alike, so the caller decides where each leads.
   */
  onLeave: () => void
}

/**
 * Defined outside the component so that it stays the same function on each render. useFocusEffect
 * runs again when its callback changes, so an inline function would log the view on every render.
 */
const logView = () =>
  walletLogFunnelScreenView(268, '/oPayAbonoTar_success', 'Orvel Pay - Carga con Tarjetas Success', 'oPayAbonoTar')

/** Tells that a top-up by card has succeeded. */
export function CardTopUpSuccessPage({movement, isForCheckout, isFromList, onLeave}: SuccessProps) {
  // The view is logged again when the user returns from the receipt.
  useFocusEffect(logView)
  const showReceipt = () => {
    firebaseGenericTag('boton_clic', {
      id: 28,
      funnel_nombre: 'oPayAbonoTar',
      componenteUi_nombre: 'oPayAbonoTar_boton_verComprobante',
    })
    openRoute('/orvelpay/movimiento', {movement, isFromList: true, isReceipt: true})
  }
  // Without isFromList the page stays and has no back button, so the buttons below are the way on.
  return (
    <PicturePage
      stays={!isFromList}
      hasBack={isFromList}
      picture="wallet_opay_charge_success.svg"
      title={`¡Tu abono de ${inPesos(movement.transaccionMonto)} fue realizado exitosamente! `}
      bottom={
        isForCheckout ? (
          <OrvelButton label="Continuar" wide onPressed={onLeave} />
        ) : (
          <>
            <OrvelButton label="Ver comprobante" wide style={OrvelButtonStyle.outlined} onPressed={showReceipt} />
            <OrvelButton label="Ir al inicio" wide onPressed={onLeave} />
          </>
        )
      }
    >
      <View style={styles.advice}>
        <Picture name="charge_success_icon.svg" width={40} height={40} />
        <Text style={[bodyTextStyle14(kitNavyText), styles.text]}>
          Olvídate de los límites de abono con tarjeta, transfiere directo desde tu banco a tu cuenta Orvel Pay.
        </Text>
      </View>
    </PicturePage>
  )
}

const styles = StyleSheet.create({
  advice: {
    marginTop: 24,
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    padding: 16,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 16,
  },
  text: {flex: 1},
})
