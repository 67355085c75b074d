/*
 * Shows how far a transfer has come, as a vertical track of steps, and leads to its receipt. The
 * transfer from the route is replaced by the store's record with the same id whenever there is
 * one, so a reload reaches the open page. The explanation of a failed step opens through one
 * function, either by a tap or by itself when a cancellation has not been explained yet.
 */
import {observer} from 'mobx-react-lite'
import {useEffect} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {Outdated} from '@/design/loading/Outdated'
import {useFresh} from '@/design/loading/useLoadable'
import {openRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {usePage} from '@/design/pageHandle'
import {
  errorGround,
  kitButtonBlue,
  kitDisabledText,
  kitGreyText,
  kitNavyText,
  kitOptionBorder,
  kitStepBlue,
  markGreen,
} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, bodyTextStyle16, boldTextStyle, captionTextStyle12, subtitleTextStyle} from '@/design/text'
import {AmplitudService, remittancesLogScreenView} from '@/platform/analytics'
import {useEffectEvent} from '@/platform/useEffectEvent'
import {useFlow} from '@/session/useFlow'
import {formatDate} from '@/values/dates'
import type {TrackingStatusColor} from '@/values/enumerations'
import {pause} from '@/values/pause'
import {amountIn, fullName, RecipientAvatar} from '../parts'
import type {TrackingStep, Transfer} from '../remittanceRecords'
import {tagRemittanceButton} from '../remittancesEvents'
import {remittances} from '../RemittancesStore'
import {sendMoney} from '../simulator/SendMoneyState'
import {findUnseenInfo, showTrackingInfoSheet, type InfoCard} from './trackingInfo'

/**
 * These colour the lines between steps. The icons do not use them: their picture name is built
 * from the status, so a new status needs an entry here and a matching tracking_ picture.
 */
const colors: Record<TrackingStatusColor, string> = {
  grey: kitOptionBorder,
  blue: kitStepBlue,
  green: markGreen,
  red: '#FF4B4B',
}

export const TransferTrackingScreen = observer(function TransferTrackingScreen({
  route: {params},
}: {
  route: {params: {transfer: Transfer}}
}) {
  const {transfers, movements} = remittances()
  useFresh(transfers.load)
  // For the receipt, which may open from here and repeat the transfer.
  useFlow(sendMoney)
  // The params keep the record as it was when the page opened. It remains the fallback for a
  // transfer that the store's list does not contain.
  const transfer = movements.find(({transaccion_id: id}) => id === params.transfer.transaccion_id) ?? params.transfer
  const {nombre_destinatario, apellido_destinatario, monto_destino, body_tracking, body_voucher} = transfer
  const explain = (card: InfoCard) => showTrackingInfoSheet(transfer, card)
  useUnseenInfo(transfer, explain)
  // The order of the back end's list is the order on screen. The last step gets no next, which
  // ends the track.
  const steps = body_tracking.estados
  return (
    <Screen
      bottom={<OrvelButton label="Ver comprobante" wide onPressed={() => openTransferReceipt(transfer)} />}
      contentStyle={styles.page}
    >
      <Outdated of={transfers} />
      <View style={styles.header}>
        <RecipientAvatar
          isLarge
          names={[nombre_destinatario, apellido_destinatario]}
          flag={remittances().optionOf(transfer)?.logo ?? ''}
        />
        <Text
          style={[bodyTextStyle16(kitGreyText), styles.centred]}
        >{`Envío a ${fullName(nombre_destinatario, apellido_destinatario)}`}</Text>
        <Heading size={28}>{amountIn(body_voucher.resumen_transferencia.moneda_destino, monto_destino)}</Heading>
      </View>
      <View>
        {steps.map((step, index) => (
          <TrackingStepRow key={index} step={step} next={steps[index + 1]} onExplain={explain} />
        ))}
      </View>
    </Screen>
  )
})

/** Opens an explanation that the user has not seen yet. */
function useUnseenInfo(transfer: Transfer, explain: (card: InfoCard) => unknown) {
  const {transaccion_id: id, estado_remesa: state} = transfer
  // Both callbacks go through useEffectEvent so that the effect can use the current transfer
  // without depending on it. A reload that brings a new object with the same id and status does
  // not start the check again.
  const find = useEffectEvent(() => findUnseenInfo(transfer))
  const show = useEffectEvent(explain)
  const page = usePage()
  useEffect(() => {
    // The cleanup clears this flag when the page goes away or the id or status changes, which
    // stops a check that is still waiting from opening its sheet.
    let isHere = true
    const showUnseen = async () => {
      const card = await find()
      if (!card) return
      await pause(500)
      // Reading the preference and pausing for half a second both take time, so the page's state
      // is tested only after them. Testing it earlier could open the sheet over another page.
      if (isHere && (await page.isBackInFront())) show(card)
    }
    void showUnseen()
    // The void turns the assignment into an empty result, as a cleanup should return nothing.
    return () => void (isHere = false)
  }, [id, state, page])
}

type TrackingStepRowProps = {step: TrackingStep; next?: TrackingStep; onExplain: (card: InfoCard) => unknown}

/**
 * The line below a step has two halves. The upper one takes the step's colour, and so does the
 * lower unless the next step is grey: green before blue is green throughout, green before grey
 * changes to grey halfway. A date below 1 counts as absent, and the comparison yields false, so no
 * bare 0 is rendered outside a Text.
 */
function TrackingStepRow({step, next, onExplain}: TrackingStepRowProps) {
  const {estado_titulo, estado_sub_titulo, estado_fecha, status, tarjeta_informativa: card} = step
  const color = colors[status]
  // A red step greys its title only at the end of the track; a red step with another after it
  // keeps the normal colour. The info card does not depend on this and appears for each red step
  // that has one.
  const isFailedEnd = !next && status === 'red'
  return (
    <View style={styles.step}>
      <View style={styles.track}>
        <Picture name={`tracking_${status}`} width={24} height={24} />
        {next && (
          <>
            <View style={[styles.line, {backgroundColor: color}]} />
            <View
              style={[styles.line, styles.lower, {backgroundColor: next.status === 'grey' ? colors.grey : color}]}
            />
          </>
        )}
      </View>
      <View style={styles.texts}>
        <Text style={subtitleTextStyle({color: isFailedEnd ? kitDisabledText : kitNavyText})}>{estado_titulo}</Text>
        {estado_fecha >= 1 && (
          <Text style={captionTextStyle12(kitGreyText)}>{formatDate(new Date(estado_fecha * 1000))}</Text>
        )}
        {!!estado_sub_titulo && <Text style={bodyTextStyle14(kitGreyText)}>{estado_sub_titulo}</Text>}
        {status === 'red' && card && (
          <View style={styles.info}>
            <Picture name="tracking_failure" width={18} height={18} />
            <View style={styles.infoTexts}>
              <Text style={boldTextStyle(kitNavyText)}>{card.titulo}</Text>
              <Text style={bodyTextStyle14(kitNavyText)}>{card.cuerpo}</Text>
              <Tap onPress={() => onExplain(card)} reach={8}>
                <Text style={[bodyTextStyle14(kitButtonBlue), styles.link]}>Ver más información</Text>
              </Tap>
            </View>
          </View>
        )}
      </View>
    </View>
  )
}

/**
 * Passes on the record currently displayed, which may be newer than the one this page was opened
 * with. The receipt does not look it up again.
 */
function openTransferReceipt(transfer: Transfer) {
  tagRemittanceButton('remVer_boton_verComprobante', 'remVer')
  remittancesLogScreenView(328, '/remCom', 'Remesas Comprobante', 'remVer')
  AmplitudService.logEvent('verComprobanteTransferenciaRemesas')
  openRoute('/remesas/comprobante', {transfer})
}

/**
 * The row stretches the track to the height of the texts, including their bottom padding of 24,
 * and the growing lines fill it, so they reach the next step's icon without a gap.
 */
const styles = StyleSheet.create({
  page: {rowGap: 32},
  header: {alignItems: 'center', rowGap: 8},
  centred: {textAlign: 'center'},
  step: {flexDirection: 'row', columnGap: 16},
  track: {alignItems: 'center', width: 24},
  line: {width: 2, flexGrow: 1, minHeight: 8},
  lower: {minHeight: 24},
  texts: {flex: 1, rowGap: 4, paddingBottom: 24},
  info: {
    flexDirection: 'row',
    columnGap: 12,
    marginTop: 8,
    padding: 16,
    borderRadius: 12,
    backgroundColor: errorGround,
  },
  infoTexts: {flex: 1, rowGap: 4, alignItems: 'flex-start'},
  link: {textDecorationLine: 'underline'},
})
