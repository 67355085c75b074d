import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {OrvelButton} from '../../../design/OrvelButton'
import {kitCardBorder, kitGreyText, kitNavyText, kitSurfaceBlue, kitWhite} from '../../../design/palette'
import {Picture} from '../../../design/Picture'
import {Screen} from '../../../design/Screen'
import {bodyTextStyle14, buildTextStyle, titleTextStyle} from '../../../design/text'
import {formatDateEsCl} from '../../../values/dates'
import {pesos} from '../../../values/thousands'
import {loadParkingHome} from '../start/loadParkingHome'
import type {Movement} from '../parkingApi'
import {parseTimeFormatter} from '../stayTime'

const moment = (time: Date) => formatDateEsCl(time, {pattern: 'd MMM. yyyy HH:mm'})
const green = '#00855A'

export function MovementReceiptScreen({
  route: {
    params: {movement},
  },
}: {
  route: {params: {movement: Movement}}
}) {
  const close = () => loadParkingHome()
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
          <Text style={titleTextStyle({color: kitNavyText})}>{pesos(amount)}</Text>
        </View>
        {discounts.length > 0 && (
          <View style={styles.sums}>
            <LabelValueRow label="Subtotal" value={pesos(subtotal)} isTight />
            {discounts.map((discount, index) => (
              <LabelValueRow key={index} label={discount.type} value={pesos(discount.amount)} color={green} isTight />
            ))}
            <LabelValueRow label="Total" value={pesos(amount)} isStrong isTight />
          </View>
        )}
        <LabelValueRow label="Estacionamiento" value={mall} />
        <LabelValueRow label="Patente" value={plate} />
        <LabelValueRow label="Fecha de entrada" value={moment(enteredAt)} />
        <LabelValueRow label="Fecha de salida" value={moment(leftAt)} />
        <LabelValueRow label="Tiempo estacionado" value={parseTimeFormatter(parkedTime)} />
        <LabelValueRow label="Método pago" value={`Tarjeta ${card.type}\n**** **** ****  ${card.digits}`} />
        <LabelValueRow label="Fecha transacción" value={moment(paidAt)} />
      </View>
      <Text style={[bodyTextStyle14(kitGreyText), styles.centred]}>
        Se ha enviado una copia del comprobante a tu correo la fecha de la transacción
      </Text>
    </Screen>
  )
}

type RowProps = {label: string; value: ReactNode; color?: string; isStrong?: boolean; isTight?: boolean}

function LabelValueRow({label, value, color, isStrong = false, isTight = false}: RowProps) {
  const weight = isStrong ? 700 : 500
  return (
    <View style={[styles.row, isTight ? styles.tight : styles.line]}>
      <Text style={buildTextStyle({color: color ?? kitGreyText, size: 14, weight: isStrong ? 700 : 400})}>{label}</Text>
      <Text style={[buildTextStyle({color: color ?? kitNavyText, size: 14, weight}), styles.value]}>{value}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  content: {rowGap: 16},
  card: {borderRadius: 16, backgroundColor: kitWhite, paddingTop: 24, paddingBottom: 8},
  head: {alignItems: 'center', rowGap: 4, paddingBottom: 16},
  sums: {paddingBottom: 8},
  row: {flexDirection: 'row', justifyContent: 'space-between', columnGap: 16, paddingHorizontal: 24},
  tight: {paddingVertical: 5},
  line: {paddingVertical: 16, borderTopWidth: 1, borderColor: kitCardBorder},
  value: {flex: 1, textAlign: 'right'},
  centred: {textAlign: 'center'},
})
