/*
 * Draws the bar at the lower edge of home: two slots on each side and a scan button in the middle,
 * which rises above the bar on tall screens. The white ground is made of two rounded halves with a
 * gap between them and a foot that fills the lower part of the gap. A press on a slot runs its own
 * `open` and then logs its label. `barHeight` is shared with the screen, which keeps the end of
 * the page clear of the bar.
 */
import {useContext} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {openRoute} from '@/design/navigation'
import {kitGreyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {useScreenSize} from '@/design/screen'
import {Tap} from '@/design/Tap'
import {captionTextStyle12} from '@/design/text'
import {FirebaseTagEvents} from '@/platform/analytics'
import {openHomeScanner} from '@/features/scanner'
import {logBottomBarSelection, logWithLoyalty} from './homeEvents'

/**
 * How far the scan button rises above the bar. On low screens it would cover other buttons, so it stands inside the
 * bar.
 */
const riseOn = (screenHeight: number) => (screenHeight < 740 ? 0 : 25)

/**
 * The result includes the inset and does not grow with it: an inset of 34 gives 85, the same as 20
 * would, and no inset gives 75. The rise of the scan button is not part of it.
 */
export function barHeight(bottomInset: number) {
  return bottomInset > 0 ? 85 : 75
}

/**
 * `label` is the visible text, the React key and the name logged for the selection, so it has to
 * be unique within its side, and a new wording also changes the log.
 */
type Slot = {icon: string; label: string; open: () => void}

const left: Slot[] = [
  {icon: 'map_icon.svg', label: 'Mapa', open: () => openRoute('/map/worlds')},
  {
    icon: 'historical_icon.svg',
    label: 'Historial',
    open: () => {
      FirebaseTagEvents.logScreenView(93, '/his_resumen', 'Historial - Resumen')
      openRoute('/transaction_history')
    },
  },
]
const right: Slot[] = [
  {icon: 'brio_orvel_icon.svg', label: 'Brio', open: () => openRoute('/brio')},
  {
    icon: 'payment_icon.svg',
    label: 'Tarjetas',
    open: () => {
      openRoute('/tarjetas')
      logWithLoyalty('mas_metodo_pago')
      FirebaseTagEvents.logScreenView(95, '/tar_resumen', 'Tarjetas - Resumen')
    },
  },
]

export function HomeBottomBar() {
  // Without a provider for the insets the context is null, and the bar is drawn as if there were
  // no inset.
  const inset = useContext(SafeAreaInsetsContext)?.bottom ?? 0
  const height = barHeight(inset)
  // On a screen 800 high without an inset the rise is 25, so the whole control is 100 high. The 64
  // point button then ends 36 above the lower edge, just below the top of the foot at 41, and no
  // hole shows under it. On a screen 700 high the foot is as high as the bar and hides the notch.
  const rise = riseOn(useScreenSize().height)
  const scan = () => {
    void openHomeScanner()
    logBottomBarSelection('Escanear')
  }
  return (
    <View role="navigation" style={[styles.control, {height: height + rise}]}>
      <View style={[styles.ground, {height}]}>
        <View style={[styles.half, styles.leftHalf]} />
        <View style={[styles.half, styles.rightHalf]} />
        {/* Closes the notch below the scan button. */}
        <View style={[styles.foot, {height: rise ? height - 34 : height}]} />
      </View>
      {/* The first button for keyboards and screen readers. */}
      <Tap onPress={scan} label="Escanear" style={styles.scan}>
        <Picture name="lib/assets/anim/animated_scan_btn.json" width={64} height={64} />
      </Tap>
      <View style={[styles.slots, {height, paddingBottom: inset > 0 ? 15 : 10}]}>
        {left.map(slot => (
          <BarSlot key={slot.label} slot={slot} />
        ))}
        <View style={styles.slot} />
        {right.map(slot => (
          <BarSlot key={slot.label} slot={slot} />
        ))}
      </View>
    </View>
  )
}

function BarSlot({slot: {icon, label, open}}: {slot: Slot}) {
  const press = () => {
    open()
    logBottomBarSelection(label)
  }
  return (
    <Tap onPress={press} style={styles.slot}>
      <Picture name={icon} height={24} />
      <Text numberOfLines={1} style={captionTextStyle12(kitGreyText)}>
        {label}
      </Text>
    </Tap>
  )
}

/**
 * `box-none` on the control lets touches beside the raised scan button reach the page behind it.
 * The empty slot in the middle of the row keeps the space under that button free.
 */
const styles = StyleSheet.create({
  control: {
    position: 'absolute',
    zIndex: 1,
    left: 0,
    right: 0,
    bottom: 0,
    justifyContent: 'flex-end',
    pointerEvents: 'box-none',
  },
  ground: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    flexDirection: 'row',
    columnGap: 14,
    filter: 'drop-shadow(0 -2px 6px #0C122D14)',
  },
  half: {flex: 1, backgroundColor: kitWhite},
  leftHalf: {borderTopRightRadius: 60},
  rightHalf: {borderTopLeftRadius: 60},
  foot: {position: 'absolute', left: 0, right: 0, bottom: 0, backgroundColor: kitWhite},
  slots: {flexDirection: 'row', alignItems: 'stretch'},
  slot: {flex: 1, alignItems: 'center', justifyContent: 'flex-end', rowGap: 4},
  scan: {position: 'absolute', zIndex: 1, top: 0, alignSelf: 'center', borderRadius: 32},
})
