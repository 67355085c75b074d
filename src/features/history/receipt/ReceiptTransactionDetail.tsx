import {StyleSheet, Text, View} from 'react-native'
import {kitBlue} from '@/design/palette'
import {DetailRow} from '@/design/purchases/DetailRow'
import {Tap} from '@/design/Tap'
import {mediumTextStyle} from '@/design/text'
import {copyText} from '@/platform/phone/clipboard'
import {pesos} from '@/values/thousands'
import {isFuelSale, type PurchaseReceipt} from './purchaseReceipt'

/** How the purchase was paid. */
export function ReceiptTransactionDetail({receipt}: {receipt: PurchaseReceipt}) {
  const {TbkIdAutorizacion, HuellaCarbono, OrderForpag} = receipt
  return (
    <View style={styles.rows}>
      <DetailRow
        isPlain
        label="Método de pago:"
        value={`${receipt.TbkDescripcionTipoTarjeta} ${receipt.TbkDigitosTarjeta}`}
      />
      <DetailRow isPlain label="Cód. de Autorización:" value={receipt.TbkCodAutorizacion} />
      <DetailRow
        isPlain
        label="Núm. de operación:"
        value={
          <Tap onPress={() => copyText(TbkIdAutorizacion)} label={`Copiar ${TbkIdAutorizacion}`}>
            <Text style={mediumTextStyle(kitBlue)}>{TbkIdAutorizacion}</Text>
          </Tap>
        }
      />
      <DetailRow isPlain label="Orden de compra:" value={String(OrderForpag ?? '')} />
      {isFuelSale(receipt) && HuellaCarbono > 0 && (
        <DetailRow isPlain label="Compensación de Huella Carb. por Orvel:" value={pesos(HuellaCarbono)} />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  rows: {rowGap: 10, paddingTop: 12},
})
