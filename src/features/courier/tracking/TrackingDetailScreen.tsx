/*
 * Shows one shipment with its timeline, and offers to save it if the user does not follow it yet.
 * The data comes from the tracking store and is loaded again by useReturn and by pulling down; as
 * an observer, the page redraws when it changes. The page also scrolls itself until the latest
 * step can be seen, and remembers that position so as not to disturb a user who has scrolled up.
 * Leaving a shipment that is not followed passes through a dialog, while the header and the foot
 * open the sheet and the detail page.
 */
import {observer} from 'mobx-react-lite'
import {useCallback, useContext, useEffect, useRef} from 'react'
import {ScrollView, StyleSheet, Text, View} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {Heading} from '@/design/Heading'
import {showConfirm} from '@/design/dialogs'
import {Outdated} from '@/design/loading/Outdated'
import {useReturn} from '@/design/loading/useLoadable'
import {closeRoute, openRoute, returnToRoute, type Routes} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitBannerBlue, kitGreyText, kitNavyText, kitWhite, warningGround} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {PullToRefresh} from '@/design/lists/PullToRefresh'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {captionTextStyle12, mediumTextStyle, mediumTextStyle12} from '@/design/text'
import {triggerInAppMessage} from '@/platform/services/inAppMessages'
import {logSubhomeView} from '../courierEvents'
import {courierBanners} from '../home/CourierBanners'
import {CourierBannerView} from '../home/CourierBannerView'
import {shareOrderNumber} from '../shareOrderNumber'
import {awaitsPayment, reachedState, type TrackedShipment} from './trackedShipment'
import {FavouriteStar} from './FavouriteStar'
import {openTrackingSheet} from './TrackingSheet'
import {tracking} from './TrackingStore'
import {TrackingTimeline} from './TrackingTimeline'

type Props = {route: {params: Routes['/nimbo/seguimiento']}}

export const TrackingDetailScreen = observer(function TrackingDetailScreen({route}: Props) {
  const opened = tracking().shipment(route.params.number)
  const shown = opened.value
  // `visible` decides when it is set, and false counts as set because of `??`. Otherwise the
  // shipment is followed if the store can find its number.
  const followsShown = shown?.visible ?? !!tracking().find(route.params.number)
  useReturn(opened.load)
  useEffect(() => triggerInAppMessage('screen_view_nimExpSeg_detalleSeguimiento'), [])
  // The context is null without a provider above it, and the inset then counts as 0.
  const {bottom = 0} = useContext(SafeAreaInsetsContext) ?? {}
  const scroll = useRef<ScrollView>(null)
  const latestStep = useRef<View>(null)
  /** Where the page was put to show the latest step. */
  const revealedAt = useRef(0)
  // Scrolls down by as much as the step's lower edge lies below the frame's. With edges at 900 and
  // 700 and the page at 100, hidden is 200 and the page goes to 300. The empty dependency list
  // keeps the function the same between renders, so the effect that uses it follows `latest`
  // alone.
  const revealLatestStep = useCallback(() => {
    const frame = scroll.current?.getNativeScrollRef()
    if (!frame || !latestStep.current) return
    const hidden = latestStep.current.getBoundingClientRect().bottom - frame.getBoundingClientRect().bottom
    // The end of the step is already in view, so neither the page nor the remembered position
    // changes.
    if (hidden <= 0) return
    revealedAt.current = frame.scrollTop + hidden
    scroll.current?.scrollTo({y: revealedAt.current, animated: false})
  }, [])
  // Runs when the layout of the list changes. The margin of 1 absorbs rounding: a page put at
  // 300.4 that reports 300 still counts as untouched. Before the first reveal both values are 0,
  // and 0 > -1 lets it run.
  const keepLatestStep = () => {
    const top = scroll.current?.getNativeScrollRef()?.scrollTop ?? 0
    // Not for a user who has scrolled up.
    if (top > revealedAt.current - 1) revealLatestStep()
  }
  // Not after each change: a tap on the star would move the page.
  const latest = shown && reachedState(shown)?.stateName
  // Covers the first load too: `latest` goes from undefined to a state name in the same render
  // that draws the timeline, so the step can be measured by then.
  useEffect(revealLatestStep, [latest, revealLatestStep])
  const refresh = async () => {
    await opened.load()
    // Needed besides the effect, which stays quiet when the refresh brings the same latest step.
    revealLatestStep()
  }
  // The hooks all stand above this line, since React needs the same ones in each render, with or
  // without a shipment.
  if (!shown) return null
  // Repeats the conditions under which DetailActions and the banner draw something. A new button
  // there needs its condition here too, or it will not appear when it is the only one. The value
  // also sets the space below the list: 24 above a foot, otherwise the inset plus 24, so 58 for an
  // inset of 34.
  const hasFoot = !followsShown || shown.showVoucher || !!courierBanners().firstAt('tracking')
  return (
    <Screen
      onBack={followsShown ? closeRoute : () => askToFollowShipment(shown)}
      action={followsShown && <FollowedActions shipment={shown} />}
      scrolls={false}
      margin={0}
      bottom={
        hasFoot && (
          <View style={styles.foot}>
            <CourierBannerView place="tracking" />
            <DetailActions shipment={shown} isFollowed={followsShown} />
          </View>
        )
      }
    >
      {/* Not in the list, which begins at the latest step. */}
      <View style={styles.notice}>
        <Outdated of={opened} />
      </View>
      <PullToRefresh
        ref={scroll}
        onRefresh={refresh}
        // Both the notice and the banner may appear later.
        onLayout={keepLatestStep}
        contentContainerStyle={[styles.page, {paddingBottom: hasFoot ? 24 : bottom + 24}]}
      >
        <StatusIcon isDelivered={!!shown.delivered} />
        {!!shown.alias && (
          <Heading size={16} weight={500} numberOfLines={1}>
            {shown.alias}
          </Heading>
        )}
        {!!shown.destination && (
          <Text style={[captionTextStyle12(kitGreyText), styles.destination]}>{`Envío a ${shown.destination}`}</Text>
        )}
        <OrderNumberChip number={shown.orderId} />
        {awaitsPayment(shown) && (
          <Tap onPress={shown.showPayment ? () => openShipmentDetail(shown) : null} style={styles.payment}>
            <Text style={mediumTextStyle12('#8A5A00')}>Envío por pagar</Text>
          </Tap>
        )}
        <TrackingTimeline shipment={shown} latest={latestStep} />
      </PullToRefresh>
    </Screen>
  )
})

/**
 * The first button opens the sheet and leaves this page beneath it, the second goes back to
 * '/nimbo', and closing the dialog without a choice keeps the user here.
 */
async function askToFollowShipment(shipment: TrackedShipment) {
  const choice = await showConfirm({
    title: '¿Quieres guardar esta orden?',
    primaryLabel: 'Quiero guardar mi orden',
    secondaryLabel: 'No quiero guardar mi orden',
  })
  if (choice === 'primary') openTrackingSheet(shipment, {isNew: true})
  if (choice !== 'secondary') return
  returnToRoute('/nimbo')
  logSubhomeView()
}

/**
 * Passes the order number as the id, which byOrder marks. showPayment is true only for payment
 * type 'EPP' with the shipment's own flag set; `!!` turns a missing flag into false.
 */
function openShipmentDetail({orderId, paymentType, showPayment}: TrackedShipment) {
  openRoute('/nimbo/envio/detalle', {id: orderId, byOrder: true, showPayment: paymentType === 'EPP' && !!showPayment})
}

/**
 * Opens the sheet without isNew, unlike the dialog on leaving and the save button, which concern a
 * shipment not yet followed.
 */
function FollowedActions({shipment}: {shipment: TrackedShipment}) {
  return (
    <View style={styles.actions}>
      <FavouriteStar shipment={shipment} />
      <Tap onPress={() => openTrackingSheet(shipment)} label="Editar seguimiento">
        <Picture name="icon_options.svg" size={24} />
      </Tap>
    </View>
  )
}

function StatusIcon({isDelivered}: {isDelivered: boolean}) {
  return (
    <View style={styles.icon}>
      <Picture name={isDelivered ? 'icon_entregado.svg' : 'icon_order_list.svg'} size={40} />
      {isDelivered && (
        <View style={styles.check}>
          <Picture name="icon_circle_completed_state.svg" size={18} />
        </View>
      )}
    </View>
  )
}

/**
 * The text carries the prefix 'N°', but what is passed on for sharing is the bare number.
 */
function OrderNumberChip({number}: {number: string}) {
  return (
    <View style={styles.chip}>
      <Text style={mediumTextStyle(kitNavyText)}>{`N° ${number}`}</Text>
      <Tap onPress={() => shareOrderNumber(number)} label="Compartir número de seguimiento">
        <Picture name="icon_share.svg" size={20} />
      </Tap>
    </View>
  )
}

/**
 * Both buttons can appear together. A followed shipment without a voucher gets neither, which is
 * why the page works out hasFoot before it draws this.
 */
function DetailActions({shipment, isFollowed}: {shipment: TrackedShipment; isFollowed: boolean}) {
  return (
    <>
      {!isFollowed && (
        <OrvelButton label="Guardar pedido" wide onPressed={() => openTrackingSheet(shipment, {isNew: true})} />
      )}
      {shipment.showVoucher && (
        <OrvelButton
          label={shipment.paymentType === 'EPP' ? 'Detalle de envío' : 'Ver comprobante'}
          wide
          style={OrvelButtonStyle.outlined}
          onPressed={() => openShipmentDetail(shipment)}
        />
      )}
    </>
  )
}

/**
 * The screen is given no margin, so notice, page and foot each bring the same 24 at the sides and
 * have to change together.
 */
const styles = StyleSheet.create({
  notice: {paddingHorizontal: 24},
  page: {alignItems: 'center', paddingHorizontal: 24},
  icon: {
    width: 64,
    height: 64,
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: 8,
    marginBottom: 16,
    borderRadius: 32,
    backgroundColor: kitBannerBlue,
  },
  check: {position: 'absolute', right: 0, bottom: 0, padding: 3, borderRadius: 12, backgroundColor: kitWhite},
  destination: {marginTop: 4, marginBottom: 16, textAlign: 'center'},
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 8,
    marginBottom: 24,
    paddingHorizontal: 12,
    paddingVertical: 6,
    borderRadius: 56,
    backgroundColor: kitBannerBlue,
  },
  payment: {
    alignSelf: 'flex-start',
    marginBottom: 24,
    paddingHorizontal: 12,
    paddingVertical: 6,
    borderRadius: 14,
    backgroundColor: warningGround,
  },
  actions: {flexDirection: 'row', columnGap: 12},
  foot: {rowGap: 12, paddingHorizontal: 24},
})
