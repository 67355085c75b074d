/*
 * Shows a single movement of points as a voucher with a centred head, a description and labelled
 * rows. Everything comes from the movement in the route's parameters, so the page loads nothing
 * and has no waiting or failed state. Its one action, the button at the bottom, closes the route.
 */
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {closeRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {kitBannerBlue, kitBlack, kitNavy, withOpacity} from '@/design/palette'
import {DetailRow} from '@/design/purchases/DetailRow'
import {Screen} from '@/design/Screen'
import {bodyTextStyle16, buildTextStyle, scaledDimension} from '@/design/text'
import {formatDateAndTime} from '@/values/dates'
import type {AnyText} from '@/values/records'
import {CompanyLogo} from './CompanyLogo'
import type {PointsMovement} from './historyApi'
import {SignedPoints} from './SignedPoints'

/** The details of one movement of points. */
export function PointsVoucherScreen({route}: {route: {params: {movement: PointsMovement}}}) {
  const {movement} = route.params
  // Drawn twice, in the head and in a row, both times without an `origin`. The number is therefore
  // plain navy with a coloured sign here, even where the list shows it green, red or faded.
  const {montoTotal} = movement
  const heading = (text: AnyText, weight: 500 | 700) => (
    <Text style={[buildTextStyle({color: kitNavy, size: 18, weight}), styles.centred]}>{text}</Text>
  )
  return (
    <Screen
      title="Comprobante de Puntos"
      background={kitBannerBlue}
      margin={32}
      bottom={<OrvelButton label="Entendido" height={48} width={Infinity} onPressed={closeRoute} />}
    >
      <View style={styles.top}>
        {heading(movement.tituloDetalle, 700)}
        <CompanyLogo code={movement.iconoMovimiento} size={74} />
        {heading(movement.subtituloMovimiento, 500)}
        <SignedPoints points={montoTotal} size={18} weight={700} />
      </View>
      {scaledDimension(1)}
      <Text style={bodyTextStyle16(kitBlack)}>{movement.subtituloDetalle}</Text>
      {scaledDimension(1)}
      <Row label="Movimiento" value={movement.tituloMovimiento} />
      <Row label="Monto total" value={<SignedPoints points={montoTotal} size={14} />} />
      <Row label="Fecha" value={formatDateAndTime(movement.fechaTxDatetime)} />
      <Row label="Nº transacción" value={movement.codigoEmpresa_codigoTx} />
    </Screen>
  )
}

/**
 * Declared below the screen that uses it, which works because the screen's body runs when it is
 * drawn, after the module has been evaluated.
 */
const Row = (row: {label: string; value: ReactNode}) => (
  <DetailRow {...row} labelColor={withOpacity(kitBlack, 0.6)} color={kitBlack} />
)

const styles = StyleSheet.create({
  top: {alignItems: 'center', rowGap: 16, paddingTop: 24},
  centred: {textAlign: 'center'},
})
