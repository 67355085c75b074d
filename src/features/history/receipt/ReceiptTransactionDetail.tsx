import {StyleSheet, Text, View} from 'react-native'
import {kitBlue, kitGreyText, kitNavyText} from '../../../design/palette'
import {Tap} from '../../../design/Tap'
import {bodyTextStyle14, mediumTextStyle} from '../../../design/text'
import {copyText} from '../../../platform/phone/clipboard'
import {pesos} from '../../../values/thousands'
import {isFuelSale, type PurchaseReceipt} from './purchaseReceipt'

/** How the purchase was paid. */
export function ReceiptTransactionDetail({receipt}: {receipt: PurchaseReceipt}) {
  const {TbkIdAutorizacion, HuellaCarbono, OrderForpag} = receipt
  return (
    <View style={styles.rows}>
      <Row label="Método de pago:" value={`${receipt.TbkDescripcionTipoTarjeta} ${receipt.TbkDigitosTarjeta}`} />
      <Row label="Cód. de Autorización:" value={receipt.TbkCodAutorizacion} />
      <Row label="Núm. de operación:" value={TbkIdAutorizacion} onPress={() => copyText(TbkIdAutorizacion)} />
      <Row label="Orden de compra:" value={String(OrderForpag ?? '')} />
      {isFuelSale(receipt) && HuellaCarbono > 0 && (
        <Row label="Compensación de Huella Carb. por Orvel:" value={pesos(HuellaCarbono)} />
      )}
    </View>
  )
}

type RowProps = {label: string; value: string; onPress?: () => unknown}

function Row({label, value, onPress}: RowProps) {
  const style = mediumTextStyle(onPress ? kitBlue : kitNavyText)
  return (
    <View style={styles.row}>
      <Text style={[bodyTextStyle14(kitGreyText), styles.label]}>{label}</Text>
      {onPress ? (
        <Tap onPress={onPress} label={`Copiar ${value}`}>
          <Text style={style}>{value}</Text>
        </Tap>
      ) : (
        <Text style={style}>{value}</Text>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  rows: {rowGap: 10, paddingTop: 12},
  row: {flexDirection: 'row', columnGap: 12},
  label: {flex: 1},
})
