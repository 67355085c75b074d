/*
 * Draws one transfer as a card with two separate tap areas: an optional link that repeats it, and
 * the rest of the card, which opens its tracking. The remittances store decides whether the link
 * appears and supplies the destination's flag, while names, amounts and status come from the
 * transfer itself.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {Badge} from '@/design/notices/Badge'
import {
  kitBlue,
  kitCardBorder,
  kitDoneGreen,
  kitErrorRed,
  kitGreyText,
  kitNavyText,
  kitStepBlue,
  kitWhite,
} from '@/design/palette'
import {Tap} from '@/design/Tap'
import {captionTextStyle12, mediumTextStyle, subtitleTextStyle} from '@/design/text'
import {amountIn, fullName, RecipientAvatar} from '../parts'
import type {Transfer} from '../remittanceRecords'
import {remittances} from '../RemittancesStore'
import {sendMoney} from '../simulator/SendMoneyState'
import {openTransferTracking} from './openTransferTracking'
import {repeatTransfer} from './repeatTransfer'
import {transferStatusText} from './transferStatus'

/**
 * The undefined for gray is deliberate input for the card: without a colour it draws no badge, so
 * gray transfers show no status.
 */
const chipColors = {gray: undefined, blue: kitStepBlue, green: kitDoneGreen, red: kitErrorRed}

export const MovementCard = observer(function MovementCard({transfer}: {transfer: Transfer}) {
  const {nombre_destinatario, apellido_destinatario, modalidad_destino, monto, monto_destino, estado_remesa} = transfer
  // The two lookups answer different questions. isOffered controls the repeat link, whereas a
  // destination that optionOf cannot find only costs the avatar its flag, which falls back to an
  // empty string.
  const {optionOf, isOffered} = remittances()
  // The badge needs both a colour and a status. For example, code 'red' with status 'cancelled'
  // gives a red badge reading "Anulada"; a missing code or a missing status gives none.
  const chip = transfer.estado_remesa_codigo && chipColors[transfer.estado_remesa_codigo]
  return (
    <View style={styles.card}>
      {isOffered(transfer) && (
        <Tap onPress={() => repeatTransfer(transfer, sendMoney())} reach={4} style={styles.repeat}>
          <Text style={mediumTextStyle(kitBlue)}>Repetir envío</Text>
        </Tap>
      )}
      <Tap onPress={() => openTransferTracking(transfer)} reach={0} style={styles.transfer}>
        <RecipientAvatar names={[nombre_destinatario, apellido_destinatario]} flag={optionOf(transfer)?.logo ?? ''} />
        <View style={styles.texts}>
          <Text style={mediumTextStyle(kitNavyText)}>{fullName(nombre_destinatario, apellido_destinatario)}</Text>
          <Text style={captionTextStyle12(kitGreyText)}>{modalidad_destino}</Text>
          {!!chip && estado_remesa && <Badge text={transferStatusText[estado_remesa]} color={chip} />}
        </View>
        <View style={styles.amounts}>
          <Text style={subtitleTextStyle({color: kitNavyText})}>{amountIn('', monto)}</Text>
          <Text style={captionTextStyle12(kitGreyText)}>
            {amountIn(transfer.body_voucher.resumen_transferencia.moneda_destino, monto_destino)}
          </Text>
        </View>
      </Tap>
    </View>
  )
})

/**
 * The repeat link sits above the transfer's own tap area and not inside it, so a tap on it does
 * not also open the tracking.
 */
const styles = StyleSheet.create({
  card: {borderWidth: 1, borderColor: kitCardBorder, borderRadius: 16, backgroundColor: kitWhite},
  transfer: {flexDirection: 'row', columnGap: 16, padding: 16},
  texts: {flex: 1, rowGap: 4, alignItems: 'flex-start'},
  amounts: {alignItems: 'flex-end', rowGap: 4},
  repeat: {alignSelf: 'flex-end', paddingHorizontal: 16, paddingTop: 12},
})
