import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {OrvelButton} from '@/design/OrvelButton'
import {kitGreyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {DetailRow} from '@/design/purchases/DetailRow'
import {Screen} from '@/design/Screen'
import {bodyTextStyle16} from '@/design/text'
import {formatDate} from '@/values/dates'
import {paleGround, SectionTitle} from '../parts'
import type {Transfer} from '../remittanceRecords'
import {remittances} from '../RemittancesStore'
import {repeatTransfer} from './repeatTransfer'

export const TransferReceiptScreen = observer(function TransferReceiptScreen({
  route: {
    params: {transfer},
  },
}: {
  route: {params: {transfer: Transfer}}
}) {
  const {mensaje_estado, resumen_transferencia: summary, datos_destinatario: recipient} = transfer.body_voucher
  const repeat = () => repeatTransfer(transfer, {fromReceipt: true})
  return (
    <Screen
      title="Comprobante"
      background={paleGround}
      bottom={remittances().isOffered(transfer) && <OrvelButton label="Repetir envío" wide onPressed={repeat} />}
    >
      <View style={styles.card}>
        <View style={styles.header}>
          <Picture
            name={transfer.estado_remesa_codigo === 'red' ? 'tracking_failure' : 'tracking_green'}
            width={48}
            height={48}
          />
          <Text style={bodyTextStyle16(kitGreyText)}>{mensaje_estado}</Text>
          <Heading size={28}>{`$${transfer.monto}`}</Heading>
        </View>
        <ReceiptSection
          title="Resumen de transferencia"
          rows={[
            ['Tu destinatario recibe', `$${summary.monto_destino} ${summary.moneda_destino}`],
            ['Comisión de envío', `$${summary.comision_envio} CLP`],
            ['Cantidad a convertir', `$${summary.canidad_a_convertir} CLP`],
          ]}
        />
        <ReceiptSection
          title="Datos del destinatario"
          rows={[
            ['Destinatario', `${recipient.nombre_destinatario} ${recipient.apellido_destinatario}`],
            ['Fecha de envío', formatDate(new Date(recipient.fecha_transaccion * 1000))],
            [recipient.tipo_documento_identidad, recipient.numero_documento_identidad],
            ['País', recipient.pais_destino],
            ['Tipo', recipient.modalidad_destino],
            ['Cód. de transacción', recipient.codigo_transaccion],
          ]}
        />
      </View>
    </Screen>
  )
})

function ReceiptSection({title, rows}: {title: string; rows: [label: string, value: string][]}) {
  return (
    <View style={styles.section}>
      <SectionTitle text={title} />
      {rows.map(([label, value]) => (
        <DetailRow key={label} label={label} value={value} isPlain />
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  card: {rowGap: 24, padding: 20, borderRadius: 18, backgroundColor: kitWhite},
  header: {alignItems: 'center', rowGap: 8},
  section: {rowGap: 12},
})
