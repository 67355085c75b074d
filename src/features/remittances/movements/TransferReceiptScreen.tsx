/*
 * Shows the receipt of one transfer and, if its destination is still offered, a button to repeat
 * it. Everything displayed comes from the transfer in the route's params: the headline amount from
 * the record itself, the two detail sections from its body_voucher. The store is asked only about
 * the offer, and the shared money state is touched only when the button is pressed.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {OrvelButton} from '@/design/OrvelButton'
import {kitGreyText, kitWhite, paleGround} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {DetailRow} from '@/design/purchases/DetailRow'
import {Screen} from '@/design/Screen'
import {bodyTextStyle16} from '@/design/text'
import {useFlow} from '@/session/useFlow'
import {formatDate} from '@/values/dates'
import {rendered} from '@/values/records'
import {amountIn, fullName, SectionTitle} from '../parts'
import {sentAt, type Transfer} from '../remittanceRecords'
import {remittances} from '../RemittancesStore'
import {sendMoney} from '../simulator/SendMoneyState'
import {repeatTransfer} from './repeatTransfer'

export const TransferReceiptScreen = observer(function TransferReceiptScreen({
  route: {
    params: {transfer},
  },
}: {
  route: {params: {transfer: Transfer}}
}) {
  const {mensaje_estado, resumen_transferencia: summary, datos_destinatario: recipient} = transfer.body_voucher
  // The time is in seconds and may be undefined. The date row then has no value and shows a dash
  // instead of an invalid date.
  const at = sentAt(transfer)
  // The default applies only if the record has no colour code. Then 'cancelled' gives 'red',
  // another status such as 'successful' gives 'green', and no status leaves the colour unset, so
  // the header has no picture. The picture itself only distinguishes red from the rest.
  const {estado_remesa: state, estado_remesa_codigo: colour = state === 'cancelled' ? 'red' : state && 'green'} =
    transfer
  const money = useFlow(sendMoney)
  // The flag does not alter what is repeated. It makes the analytics name "Comprobante" as the
  // origin instead of "Movimientos".
  const repeat = () => repeatTransfer(transfer, money, {fromReceipt: true})
  return (
    <Screen
      title="Comprobante"
      background={paleGround}
      bottom={remittances().isOffered(transfer) && <OrvelButton label="Repetir envío" wide onPressed={repeat} />}
    >
      <View style={styles.card}>
        <View style={styles.header}>
          {!!colour && (
            <Picture name={colour === 'red' ? 'tracking_failure' : 'tracking_green'} width={48} height={48} />
          )}
          <Text style={bodyTextStyle16(kitGreyText)}>{mensaje_estado}</Text>
          <Heading size={28}>{amountIn('', transfer.monto)}</Heading>
        </View>
        <ReceiptSection
          title="Resumen de transferencia"
          rows={[
            ['Tu destinatario recibe', amountIn(summary.moneda_destino, summary.monto_destino)],
            ['Comisión de envío', amountIn('CLP', summary.comision_envio)],
            ['Cantidad a convertir', amountIn('CLP', summary.canidad_a_convertir)],
          ]}
        />
        <ReceiptSection
          title="Datos del destinatario"
          rows={[
            ['Destinatario', fullName(recipient.nombre_destinatario, recipient.apellido_destinatario)],
            ['Fecha de envío', at === undefined ? undefined : formatDate(new Date(at * 1000))],
            [rendered(recipient.tipo_documento_identidad) || 'Documento', recipient.numero_documento_identidad],
            ['País', recipient.pais_destino],
            ['Tipo', recipient.modalidad_destino],
            ['Cód. de transacción', recipient.codigo_transaccion],
          ]}
        />
      </View>
    </Screen>
  )
})

/**
 * An empty or undefined value becomes a dash, so the row keeps its place. Each label also serves
 * as the React key, so labels must differ within one section.
 */
function ReceiptSection({title, rows}: {title: string; rows: [label: string, value: string | undefined][]}) {
  return (
    <View style={styles.section}>
      <SectionTitle text={title} />
      {rows.map(([label, value]) => (
        <DetailRow key={label} label={label} value={value || '—'} isPlain />
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  card: {rowGap: 24, padding: 20, borderRadius: 18, backgroundColor: kitWhite},
  header: {alignItems: 'center', rowGap: 8},
  section: {rowGap: 12},
})
