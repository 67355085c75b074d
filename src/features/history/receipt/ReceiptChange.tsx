/*
 * Handles the two ways in which change goes back to the user: collected with a code, or reversed
 * automatically. `ReceiptChange` adds its rows to the box of the receipt for both, while
 * `ChangeCodeCard` is shown at the foot of the screen for collected change only and leads to the
 * code.
 */
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {openRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {kitBannerBlue, kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {bodyTextStyle14, captionTextStyle12} from '@/design/text'
import {FirebaseTagEvents} from '@/platform/analytics'
import {pesosOrDash} from '@/values/thousands'
import {isChangeCollected, isChangeReturned, type PurchaseReceipt} from './purchaseReceipt'

/* The change of a fuel sale that was paid in advance: the money for fuel that was not taken. */

export function ReceiptChange({receipt}: {receipt: PurchaseReceipt}) {
  // The amount has two sources: `Vuelto` for collected change and `DataVuelto.MontoAjuste` for a
  // reversal. `Texto` is shown here only for a reversal, because `ChangeCodeCard` shows it for
  // collected change.
  const {DataVuelto: change, Vuelto} = receipt
  const isCollected = isChangeCollected(receipt)
  if (!isCollected && !isChangeReturned(receipt)) return null
  const style = bodyTextStyle14(kitNavyText)
  return (
    <View style={styles.change}>
      <View style={styles.row}>
        <Text style={[style, styles.label]}>Pago inicial</Text>
        <Text style={style}>{pesosOrDash(change.PagoInicial)}</Text>
      </View>
      <View style={[styles.row, styles.back]}>
        <Text style={[style, styles.label]}>{isCollected ? 'Vuelto' : 'Reversa automática'}</Text>
        <Text style={style}>{pesosOrDash(isCollected ? Vuelto : change.MontoAjuste)}</Text>
      </View>
      {!isCollected && !!change.Texto && (
        <View style={styles.note}>
          <Picture name="info_circle.svg" width={20} height={20} color={kitGreyText} />
          <Text style={[captionTextStyle12(kitGreyText), styles.label]}>{change.Texto}</Text>
        </View>
      )}
    </View>
  )
}

/** Opens the code with which the change is collected. */
export function ChangeCodeCard({receipt}: {receipt: PurchaseReceipt}) {
  // Either code is enough for the button, since `ChangeCodePage` draws `VueltoId` as a QR code and
  // `VueltoCodigo` as text. Without both there would be nothing to show.
  const {Titulo, Texto, VueltoCodigo, VueltoId} = receipt.DataVuelto
  // The whole receipt goes along, not just `DataVuelto`, because the page with the code also names
  // the station from `LugarTrx`.
  const showCode = () => {
    openRoute('/combustible/vuelto', {receipt})
    FirebaseTagEvents.logScreenView(
      75,
      'comAutTx_codigoDeVuelto',
      'Combustible autoservicio - Codigo de Vuelto',
      'comAutTx',
    )
  }
  return (
    <View style={styles.card}>
      <Heading size={16}>{Titulo}</Heading>
      <Text style={bodyTextStyle14(kitGreyText)}>{Texto}</Text>
      {!!(VueltoCodigo || VueltoId) && <OrvelButton label="Ver código" wide onPressed={showCode} />}
    </View>
  )
}

const styles = StyleSheet.create({
  change: {rowGap: 10},
  row: {flexDirection: 'row', columnGap: 12},
  label: {flex: 1},
  back: {padding: 10, borderRadius: 8, backgroundColor: kitBannerBlue},
  note: {flexDirection: 'row', columnGap: 8},
  card: {padding: 16, rowGap: 8},
})
