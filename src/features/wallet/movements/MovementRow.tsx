import {StyleSheet, Text, View} from 'react-native'
import {openRoute} from '@/design/navigation'
import {
  kitBlack,
  kitBlue,
  kitDoneGreen,
  kitGreyText,
  kitNavyText,
  markAmber,
  warningGround,
  withOpacity,
} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {captionTextStyle12, mediumTextStyle, struckThrough} from '@/design/text'
import {pesos} from '@/values/thousands'
import {paleGreen, waitingAmber} from '../colors'
import type {WalletMovement} from '../walletData'
import {isRefundInProcess, isReversed, isVoid, lookOf, type MovementLook} from './movementKinds'

const paleBlue = withOpacity(kitBlue, 0.03)

const looks: Record<MovementLook, {icon: string; color: string; ground: string}> = {
  pending: {icon: 'movement_pending.svg', color: markAmber, ground: warningGround},
  failed: {icon: 'movement_failed.svg', color: kitGreyText, ground: paleBlue},
  incoming: {icon: 'movement_incoming.svg', color: '#34C759', ground: paleGreen},
  outgoing: {icon: 'movement_outgoing.svg', color: kitGreyText, ground: paleBlue},
  unclear: {icon: 'movement_pending.svg', color: kitGreyText, ground: paleBlue},
}

function MovementKindIcon({look}: {look: MovementLook}) {
  const {icon, color, ground} = looks[look]
  return (
    <View style={[styles.icon, {backgroundColor: ground}]}>
      <Picture name={icon} width={22} height={22} color={color} />
    </View>
  )
}

export const MovementRows = ({movements}: {movements: WalletMovement[]}) =>
  movements.map((movement, index) => (
    <MovementRow key={`${movement.transaccionCodigoAutorizacion}-${index}`} movement={movement} />
  ))

/** One movement of a list; a tap shows its receipt. */
function MovementRow({movement}: {movement: WalletMovement}) {
  const {glosa, signoMovimiento: sign} = movement
  const look = lookOf(movement)
  const isGone = isVoid(movement)
  // A top-up by card is marked as a debit, because the card is debited.
  const isIn = look !== 'unclear' && (sign === 'CREDITO' || look === 'incoming')
  const mark = look === 'unclear' || (isGone && !sign) ? '' : isIn ? '+ ' : '- '
  const [title, subtitle] =
    sign === 'CREDITO'
      ? [glosa.tituloCredito, glosa.desdeTitulo]
      : sign === 'DEBITO'
        ? [glosa.tituloDebito, glosa.haciaTitulo]
        : [glosa.titulo, glosa.subTitulo]
  return (
    <Tap onPress={() => openRoute('/orvelpay/movimiento', {movement, isFromList: true})} reach={0} style={styles.row}>
      <MovementKindIcon look={look} />
      <View style={styles.texts}>
        <Text style={mediumTextStyle(kitNavyText)}>
          {title}
          {isReversed(movement) && ' anulado'}
        </Text>
        <Text numberOfLines={1} style={captionTextStyle12(kitGreyText)}>
          {subtitle}
        </Text>
      </View>
      {isRefundInProcess(movement) ? (
        <Text style={[captionTextStyle12(waitingAmber), styles.chip]}>En proceso</Text>
      ) : (
        <Text
          style={[
            mediumTextStyle(isIn && !isGone ? kitDoneGreen : withOpacity(kitBlack, 0.9)),
            isGone && struckThrough,
          ]}
        >
          {`${mark}${pesos(movement.transaccionMonto)}`}
        </Text>
      )}
    </Tap>
  )
}

const styles = StyleSheet.create({
  icon: {width: 44, height: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 12},
  row: {flexDirection: 'row', alignItems: 'center', columnGap: 10, minHeight: 64, paddingVertical: 10},
  texts: {flex: 1, rowGap: 2},
  chip: {paddingHorizontal: 8, paddingVertical: 3, borderRadius: 12, backgroundColor: warningGround},
})
