import {StyleSheet, Text, View} from 'react-native'
import {OrvelButton} from '@/design/OrvelButton'
import {kitGreyText, kitNavyText, kitSurfaceBlue, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {DetailRow} from '@/design/purchases/DetailRow'
import {Screen} from '@/design/Screen'
import {bodyTextStyle14, titleTextStyle} from '@/design/text'
import {formatDateEsCl} from '@/values/dates'
import {pesos, pesosOrDash} from '@/values/thousands'
import {rendered} from '@/values/records'
import {loadParkingHome} from '../start/loadParkingHome'
import type {Movement} from '../parkingApi'
import {formatStayTime} from '../stayTime'

const moment = (time: Date | undefined) => (time ? formatDateEsCl(time, {pattern: 'd MMM. yyyy HH:mm'}) : '—')
const green = '#00855A'

export function MovementReceiptScreen({
  route: {
    params: {movement},
  },
}: {
  route: {params: {movement: Movement}}
}) {
  const close = () => loadParkingHome({target: 'movements'})
  const {amount, subtotal, discounts, mall, plate, enteredAt, leftAt, parkedTime, card, paidAt} = movement
  return (
    <Screen
      title="Detalle de movimiento"
      background={kitSurfaceBlue}
      onBack={close}
      bottom={<OrvelButton label="Entendido" wide onPressed={close} />}
      contentStyle={styles.content}
    >
      <View style={styles.card}>
        <View style={styles.head}>
          <Picture name="icon_check.svg" width={48} height={48} />
          <Text style={bodyTextStyle14(kitGreyText)}>Pago realizado</Text>
          <Text style={titleTextStyle({color: kitNavyText})}>{pesosOrDash(amount)}</Text>
        </View>
        {discounts.length > 0 && (
          <View style={styles.sums}>
            <DetailRow label="Subtotal" value={pesosOrDash(subtotal)} isPlain />
            {discounts.map((discount, index) => (
              <DetailRow
                key={index}
                label={discount.type}
                value={pesos(discount.amount)}
                color={green}
                labelColor={green}
                isPlain
              />
            ))}
            <DetailRow label="Total" value={pesosOrDash(amount)} isStrong isPlain />
          </View>
        )}
        <DetailRow label="Estacionamiento" value={rendered(mall) || '—'} />
        <DetailRow label="Patente" value={plate ?? '—'} />
        <DetailRow label="Fecha de entrada" value={moment(enteredAt)} />
        <DetailRow label="Fecha de salida" value={moment(leftAt)} />
        <DetailRow label="Tiempo estacionado" value={formatStayTime(parkedTime)} />
        <DetailRow
          label="Método pago"
          value={rendered(card.type) ? `Tarjeta ${rendered(card.type)}` : '—'}
          more={rendered(card.digits) ? [`**** **** ****  ${rendered(card.digits)}`] : []}
        />
        <DetailRow label="Fecha transacción" value={moment(paidAt)} />
      </View>
      <Text style={[bodyTextStyle14(kitGreyText), styles.centred]}>
        Se ha enviado una copia del comprobante a tu correo la fecha de la transacción
      </Text>
    </Screen>
  )
}

const styles = StyleSheet.create({
  content: {rowGap: 16},
  card: {borderRadius: 16, backgroundColor: kitWhite, paddingHorizontal: 24, paddingTop: 24, paddingBottom: 8},
  head: {alignItems: 'center', rowGap: 4, paddingBottom: 16},
  sums: {rowGap: 10, paddingBottom: 16},
  centred: {textAlign: 'center'},
})
