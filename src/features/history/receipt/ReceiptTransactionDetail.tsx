/*
 * Lists how a purchase was paid and the codes that identify the payment, one row for each. A
 * missing or empty code keeps its row and shows a dash, while the row for the carbon compensation
 * appears only for fuel with an amount above 0.
 */
import {StyleSheet, Text, View} from 'react-native'
import {kitBlue} from '@/design/palette'
import {DetailRow} from '@/design/purchases/DetailRow'
import {Tap} from '@/design/Tap'
import {mediumTextStyle} from '@/design/text'
import {copyOrTell} from '@/design/sharing'
import {rendered} from '@/values/records'
import {pesos} from '@/values/thousands'
import {isFuelSale, type PurchaseReceipt} from './purchaseReceipt'

/** The payment method and the codes of the card transaction. */
export function ReceiptTransactionDetail({receipt}: {receipt: PurchaseReceipt}) {
  // As a constant, `TbkIdAutorizacion` stays known as present inside the tap handler once it was
  // tested. The two parts of the payment method are trimmed after joining: if both are empty, the
  // space between them would otherwise count as text and hide the dash.
  const {TbkIdAutorizacion, HuellaCarbono = 0} = receipt
  return (
    <View style={styles.rows}>
      <DetailRow
        isPlain
        label="Método de pago:"
        value={`${rendered(receipt.TbkDescripcionTipoTarjeta)} ${rendered(receipt.TbkDigitosTarjeta)}`.trim() || '—'}
      />
      <DetailRow isPlain label="Cód. de Autorización:" value={receipt.TbkCodAutorizacion || '—'} />
      <DetailRow
        isPlain
        label="Núm. de operación:"
        value={
          TbkIdAutorizacion ? (
            <Tap
              onPress={() => copyOrTell(TbkIdAutorizacion)}
              label={`Copiar ${TbkIdAutorizacion}`}
              style={styles.number}
            >
              <Text style={[mediumTextStyle(kitBlue), styles.digits]}>{TbkIdAutorizacion}</Text>
            </Tap>
          ) : (
            '—'
          )
        }
      />
      <DetailRow isPlain label="Orden de compra:" value={receipt.OrderForpag || '—'} />
      {isFuelSale(receipt) && HuellaCarbono > 0 && (
        <DetailRow isPlain label="Compensación de Huella Carb. por Orvel:" value={pesos(HuellaCarbono)} />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  rows: {rowGap: 10, paddingTop: 12},
  number: {maxWidth: '100%'},
  digits: {textAlign: 'right'},
})
