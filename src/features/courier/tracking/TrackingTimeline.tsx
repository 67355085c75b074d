/*
 * Draws the progress of a shipment as a vertical list of steps, joined by coloured lines. The
 * visible steps and the latest reached one are derived from the shipment; each step then picks its
 * look from its `subState`, its `exception` flag and whether the shipment is delivered. A current
 * step with a problem shows a warning and a help button in place of its name, detail and date.
 * From a step the user can go on to the pickup code or to the courier's page.
 */
import type {Ref} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {InlineLink} from '@/design/controls/InlineLink'
import {openRoute} from '@/design/navigation'
import {Notice} from '@/design/notices/Notice'
import {OrvelButton} from '@/design/OrvelButton'
import {
  hairline,
  kitDisabledText,
  kitGreyText,
  kitNavyText,
  kitOptionBorder,
  markAmber,
  markGreen,
} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {mediumTextStyle, mediumTextStyle12} from '@/design/text'
import {AmplitudService} from '@/platform/analytics'
import {launchURL} from '@/platform/launchURL'
import {rendered} from '@/values/records'
import {courierPages, openWhatsAppHelp} from '../courierPages'
import {reachedState, visibleStates, type ShipmentState, type TrackedShipment} from './trackedShipment'

type TimelineProps = {
  shipment: TrackedShipment
  /** Receives the latest step. */
  latest: Ref<View>
}

/** The steps of a shipment. */
export function TrackingTimeline({shipment, latest}: TimelineProps) {
  const states = visibleStates(shipment)
  // This is one of the objects in `states`, so `===` finds its row. While all steps are pending it
  // is `undefined`, and no row gets the ref or the pickup button.
  const reached = reachedState(shipment)
  if (!states.length) {
    return <Text style={mediumTextStyle12(kitGreyText)}>Por ahora no podemos mostrar el estado de este envío.</Text>
  }
  return (
    <View role="list" style={styles.timeline}>
      {states.map((state, index) => (
        <TrackingStep
          key={index}
          state={state}
          shipment={shipment}
          isReached={state === reached}
          isLast={index === states.length - 1}
          ref={state === reached ? latest : undefined}
        />
      ))}
    </View>
  )
}

type StepProps = {
  state: ShipmentState
  shipment: TrackedShipment
  isReached: boolean
  isLast: boolean
  ref?: Ref<View>
}

function TrackingStep({state, shipment, isReached, isLast, ref}: StepProps) {
  const {stateName, detail, date, exception, subState} = state
  const isCurrent = subState === 'current'
  // A delivered shipment may have no current step, so its last visible step shows the detail and
  // the date instead.
  const isEnd = shipment.delivered && isLast
  // The step's name must match this text exactly. `!!` turns an empty PIN into `false`, because a
  // bare string doesn't belong directly inside a `View`.
  const hasCode = isReached && stateName === 'Disponible para entrega' && !!shipment.lockerPIN
  const grey = mediumTextStyle12(kitGreyText)
  return (
    <View ref={ref} role="listitem" style={styles.step}>
      <View style={styles.column}>
        <Mark state={state} isDelivered={!!shipment.delivered} />
        {!isLast && (
          <View style={styles.connector}>
            <View style={[styles.half, {backgroundColor: upperColor(state)}]} />
            <View style={[styles.half, {backgroundColor: lowerColor(state)}]} />
          </View>
        )}
      </View>
      <View style={[styles.content, {paddingBottom: date ? 24 : 32}]}>
        {exception && isCurrent ? (
          <TrackingExceptionNotice state={state} orderId={shipment.orderId} />
        ) : (
          <>
            <Text style={mediumTextStyle(subState === 'pending' ? kitDisabledText : kitNavyText)}>{stateName}</Text>
            {((isCurrent && !exception) || isEnd) && <Text style={grey}>{detail}</Text>}
            {!!date && (isCurrent || isEnd) && <Text style={grey}>{date}</Text>}
            {hasCode && (
              <View style={styles.code}>
                <OrvelButton
                  label="Ver código de retiro"
                  size="small"
                  align="flex-start"
                  onPressed={() => openLockerPickup(shipment.orderId)}
                />
              </View>
            )}
          </>
        )}
      </View>
    </View>
  )
}

function openLockerPickup(number: string) {
  AmplitudService.logEvent('verQRretiroLocker')
  openRoute('/nimbo/retiro', {number})
}

/**
 * A current problem is checked first, so it shows even on a delivered shipment. With the steps
 * completed, completed, pending the shipment counts as delivered, and the third step gets the
 * completed picture rather than an empty circle.
 */
function Mark({state, isDelivered}: {state: ShipmentState; isDelivered: boolean}) {
  if (state.exception && state.subState === 'current') return <View style={styles.trouble} />
  if (state.subState === 'pending' && !isDelivered) return <View style={styles.pending} />
  return <Picture name="icon_circle_completed_state.svg" size={18} />
}

/**
 * Colours the half of the line next to the step, and `lowerColor` the half towards the following
 * one. A current step without a problem is green above and border-coloured below, so the green
 * ends halfway. A completed step with a problem is amber above.
 */
function upperColor({exception, subState}: ShipmentState) {
  if (exception && subState === 'current') return hairline
  if (exception && subState === 'completed') return markAmber
  return subState === 'pending' ? kitOptionBorder : markGreen
}

const lowerColor = ({exception, subState}: ShipmentState) =>
  subState === 'completed' && !exception ? markGreen : kitOptionBorder

/** Shows the problem of a step. The word "aquí" in its text becomes a link to the courier's page. */
function TrackingExceptionNotice({state, orderId}: {state: ShipmentState; orderId: string}) {
  const detail = rendered(state.detail)
  // The link stands once, after the text: "Revisa aquí" becomes "Revisa " and the link.
  const hasLink = detail.includes('aquí')
  return (
    <View style={styles.exception}>
      <Notice kind="warning" title={state.stateName}>
        {hasLink ? `${detail.replaceAll('aquí', '').trimEnd()} ` : detail}
        {hasLink && (
          <InlineLink text="aquí" onPress={() => launchURL(courierPages.tracking + orderId, 'externalApplication')} />
        )}
      </Notice>
      <OrvelButton label="¿Necesitas ayuda?" wide onPressed={openWhatsAppHelp} />
    </View>
  )
}

/**
 * The marks take up equal space: the dot's 8 plus a margin of 5 on both sides gives 18, the size
 * of the circle and the picture.
 */
const styles = StyleSheet.create({
  timeline: {alignSelf: 'stretch'},
  step: {flexDirection: 'row', columnGap: 32},
  column: {width: 24, alignItems: 'center'},
  connector: {flex: 1, width: 2, marginVertical: 3},
  half: {flex: 1},
  trouble: {width: 8, height: 8, margin: 5, borderRadius: 4, backgroundColor: markAmber},
  pending: {width: 18, height: 18, borderWidth: 2, borderRadius: 9, borderColor: kitOptionBorder},
  content: {flex: 1, rowGap: 4},
  code: {marginTop: 8},
  exception: {rowGap: 24},
})
