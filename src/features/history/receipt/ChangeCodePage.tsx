/*
 * Shows the change of a purchase as an amount, a QR code and a readable code, with the station
 * where it can be collected. Everything comes from the receipt in the route parameters and nothing
 * is fetched, so that the page shows the state which that receipt had. The QR code is made from
 * `VueltoId` and the readable code from `VueltoCodigo`, so that either can be there without the
 * other.
 */
import {StyleSheet, Text, View} from 'react-native'
import {OrvelIconButton} from '@/design/controls/OrvelIconButton'
import {kitBannerBlue, kitBlue, kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {QrCode} from '@/design/pictures/QrCode'
import {Screen} from '@/design/Screen'
import {
  bodyTextStyle14,
  bodyTextStyle16,
  boldTextStyle,
  buildTextStyle,
  captionTextStyle12,
  titleTextStyle24,
} from '@/design/text'
import {callSupport} from '@/network/support'
import {pesos, pesosOrDash} from '@/values/thousands'
import {formatChangeCode} from './changeCode'
import type {PurchaseReceipt} from './purchaseReceipt'

/** The code that the user shows to an attendant to get their change. */
export function ChangeCodePage({route}: {route: {params: {receipt: PurchaseReceipt}}}) {
  // The fields of `DataVuelto` may be missing, but the object itself must be there. `PagoInicial`
  // is compared with undefined, so that a payment of 0 would still get its sentence at the foot.
  const {DataVuelto: change, LugarTrx} = route.params.receipt
  // The first part is drawn in navy and the last one in blue. The fallback lets the page open with
  // a `VueltoId` alone.
  const [groups, last] = formatChangeCode(change.VueltoCodigo ?? '')
  return (
    <Screen
      title="Código de vuelto"
      background={kitBannerBlue}
      margin={16}
      action={
        <OrvelIconButton
          label="Llamar a soporte"
          asset="support_call.svg"
          size={24}
          color={kitBlue}
          onPressed={callSupport}
        />
      }
      contentStyle={styles.page}
    >
      <View style={styles.panel}>
        <Picture name="pago_pendiente.svg" width={96} height={96} />
        <View style={styles.amount}>
          <Text style={bodyTextStyle16(kitGreyText)}>Vuelto de</Text>
          <Text style={buildTextStyle({color: kitNavyText, size: 32, weight: 700})}>
            {pesosOrDash(change.MontoAjuste)}
          </Text>
        </View>
        <Text style={[bodyTextStyle14(kitGreyText), styles.text]}>
          Para cobrarlo acércate a un atendedor y muéstrale este código
        </Text>
        {!!change.VueltoId && <QrCode text={change.VueltoId} size={180} label="Código de vuelto" />}
        <Text style={titleTextStyle24(kitNavyText)}>
          {groups}
          <Text style={titleTextStyle24(kitBlue)}>{last}</Text>
        </Text>
        <Text style={[bodyTextStyle14(kitGreyText), styles.text]}>
          {'Válido para cobro en la estación\n'}
          <Text style={boldTextStyle(kitNavyText)}>{LugarTrx}</Text>
        </Text>
      </View>
      {change.PagoInicial !== undefined && (
        <Text style={[captionTextStyle12(kitGreyText), styles.text]}>
          {`Este vuelto fue calculado en base a los ${pesos(change.PagoInicial)} que pagaste inicialmente`}
        </Text>
      )}
    </Screen>
  )
}

/**
 * When there is height to spare, `space-between` keeps the panel at the top and the sentence on
 * the initial payment at the bottom.
 */
const styles = StyleSheet.create({
  page: {justifyContent: 'space-between', rowGap: 16},
  panel: {alignItems: 'center', rowGap: 16, padding: 24, borderRadius: 24, backgroundColor: kitWhite},
  amount: {alignItems: 'center'},
  text: {textAlign: 'center'},
})
