import {useEffect} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {closeRoute, openRoute} from '../../../../design/navigation'
import {OrvelButton} from '../../../../design/OrvelButton'
import {OrvelButtonStyle} from '../../../../design/OrvelButtonStyle'
import {kitCardBorder, kitNavyText} from '../../../../design/palette'
import {Picture} from '../../../../design/Picture'
import {PicturePage} from '../../../../design/PicturePage'
import {ask} from '../../../../design/questions'
import {bodyTextStyle14} from '../../../../design/text'
import {firebaseGenericTag, walletLogFunnelScreenView} from '../../../../platform/analytics'
import {pesos as inPesos} from '../../../../values/thousands'
import {showOperationFailed} from '../../accountStates/failurePages'
import type {WalletMovement} from '../../walletData'
import {returnToWalletHome} from '../../WalletStore'
import type {CardTopUp} from './CardTopUp'

/** Carries a top-up out and tells how it went; after a refusal the person may try again. */
export async function finishCardTopUp(topUp: CardTopUp, isForCheckout: boolean): Promise<void> {
  const outcome = await topUp.confirm(isForCheckout)
  if (outcome?.kind === 'done') {
    await ask(
      close => <CardTopUpSuccessPage movement={outcome.movement} isForCheckout={isForCheckout} onLeave={close} />,
      'page',
    ).answered
    // The checkout goes on where it was, with the money there.
    if (isForCheckout) return closeRoute()
    returnToWalletHome()
    return firebaseGenericTag('billetera_retirar_agregar')
  }
  if (outcome?.kind !== 'refused') return
  const choice = await showOperationFailed({
    title: 'Algo salió mal 😲',
    message: outcome.refusal.message,
    primaryLabel: 'Reintentar',
    secondaryLabel: isForCheckout ? 'Entendido' : 'Ir al inicio',
  })
  if (choice === 'primary') return finishCardTopUp(topUp, isForCheckout)
  if (choice === 'secondary' && !isForCheckout) returnToWalletHome()
}

type SuccessProps = {movement: WalletMovement; isForCheckout: boolean; onLeave: () => void}

function CardTopUpSuccessPage({movement, isForCheckout, onLeave}: SuccessProps) {
  useEffect(() => {
    const name = 'Orvel Pay - Carga con Tarjetas Success'
    walletLogFunnelScreenView(268, '/oPayAbonoTar_success', name, 'oPayAbonoTar')
  }, [])
  const showReceipt = () => {
    firebaseGenericTag('boton_clic', {
      id: 28,
      funnel_nombre: 'oPayAbonoTar',
      componenteUi_nombre: 'oPayAbonoTar_boton_verComprobante',
    })
    openRoute('/orvelpay/movimiento', {movement, isFromList: true})
  }
  return (
    <PicturePage
      stays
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
