import {useIsFocused} from '@react-navigation/native'
import {observer} from 'mobx-react-lite'
import {useEffect, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {closeRoute} from '@/design/navigation'
import {kitBannerBlue, kitBlue, kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {useScreenSize} from '@/design/screen'
import {SlidingPanel} from '@/design/panels/SlidingPanel'
import {bodyTextStyle14, buildTextStyle} from '@/design/text'
import {useTapPause} from '@/design/useTapPause'
import {AmplitudService} from '@/platform/analytics'
import {useEffectEvent} from '@/platform/useEffectEvent'
import type {Promotion} from '@/session/userData'
import {hundredths, pesosOrDash} from '@/values/thousands'
import {waitsForPayment, type PumpStatus} from '../pump/pumpRecords'
import type {PumpVisit} from '../pump/PumpVisit'
import {askForPayment} from '../pump/startFuelFromPumpCode'
import {LoadScreenPromotionsPanel} from './LoadScreenPromotionsPanel'

/** Live amount and litres while an attendant fills the tank. */
export const RefuelScreen = observer(function RefuelScreen({route}: {route: {params: {visit: PumpVisit}}}) {
  const {height} = useScreenSize()
  const [stop, setStop] = useState(0)
  const [fade, setFade] = useState(0)
  const [promotion, setPromotion] = useState<Promotion>()
  const {pauseTaps, pausedTaps} = useTapPause()
  const {visit} = route.params
  const {hasEnded} = visit
  const showReason = useEffectEvent(() => {
    setStop(0)
    pauseTaps()
  })
  // The raised panel would hide the reason why no payment page opens.
  useEffect(() => {
    if (hasEnded) showReason()
  }, [hasEnded])
  useEndOfRefuelling(visit, visit.status)
  const leave = () => {
    AmplitudService.logEvent('flechaAtrasNumerales')
    closeRoute()
  }
  return (
    <Screen
      title="Carga de combustible"
      onBack={promotion ? () => setPromotion(undefined) : leave}
      onControl={leave}
      margin={0}
      scrolls={false}
      background={kitBannerBlue}
    >
      <PumpLoadDisplay status={visit.status} notice={visit.refusal} look={lookAt(fade)} />
      <SlidingPanel
        label="Regalos y promociones"
        heights={[height * 0.5, height * 0.7]}
        stop={stop}
        onStop={setStop}
        onMove={position => setFade(Math.ceil(position * 10 - 1e-6))}
      >
        <View {...pausedTaps} style={styles.panel}>
          <LoadScreenPromotionsPanel
            visit={visit}
            promotion={promotion}
            onPromotion={chosen => {
              if (chosen) setStop(1)
              setPromotion(chosen)
            }}
          />
        </View>
      </SlidingPanel>
    </Screen>
  )
})

/**
 * Opens the checkout a second after the refuelling has ended, so that the user sees the final amount. If another page is
 * in front, it opens when they come back.
 */
function useEndOfRefuelling(visit: PumpVisit, status: PumpStatus | undefined) {
  const isInFront = useIsFocused()
  const isOver = status?.idEstado === waitsForPayment
  useEffect(() => {
    if (!isOver || !isInFront) return
    const timer = setTimeout(() => askForPayment(visit, status), 1000)
    return () => clearTimeout(timer)
  }, [visit, status, isOver, isInFront])
}

const fuelNames: Record<number, string | undefined> = {
  1: 'Diesel',
  4: 'Gas 93',
  5: 'Gas 95',
  6: 'Gas 97',
  7: 'Ker',
  8: 'GLP',
  9: 'GNC',
}

/** Opacity of the display, by how far the panel is open, in tenths. */
const opacities = [1, 1, 0.9, 0.7, 0.5, 0.3, 0.1, 0.05, 0.02, 0.01, 0]
const lookAt = (tenth: number) => ({
  opacity: opacities[tenth] ?? 0,
  /** Height of the car's picture, as a share of the screen's height. */
  car: 0.2 - Math.max(0, tenth - 2) / 100,
})

/** Returns a scale for texts, which are smaller on low screens. */
const sizeFor = (height: number) => (height >= 845 ? 1 : height >= 680 ? 0.9 : 0.8)

type PumpLoadDisplayProps = {
  status: PumpStatus | undefined
  /** The reason why the pump sends no data. */
  notice?: string
  look: ReturnType<typeof lookAt>
}

function PumpLoadDisplay({status, notice, look}: PumpLoadDisplayProps) {
  const {height} = useScreenSize()
  const size = sizeFor(height)
  const litres = status?.volumen
  const fuel = fuelNames[status?.idProducto ?? 0]
  return (
    <View style={[styles.display, {opacity: look.opacity}]}>
      <Picture
        name="charge_status_numeral_car.svg"
        width={height * 1.7 * look.car * size}
        height={height * look.car * size}
      />
      <Text role="status" style={buildTextStyle({color: kitNavyText, size: 40 * size, weight: 700})}>
        {pesosOrDash(status?.monto)}
      </Text>
      <View style={styles.litres}>
        <Text style={buildTextStyle({color: kitBlue, size: 16 * size, weight: 700})}>
          {litres === undefined ? '—' : hundredths(litres)}
        </Text>
        <Text style={buildTextStyle({color: kitNavyText, size: 16 * size, weight: 500})}>
          {` litros${fuel ? ` - ${fuel}` : ''}`}
        </Text>
      </View>
      {!!notice && (
        <Text role="alert" style={[bodyTextStyle14(kitGreyText), styles.notice]}>
          {notice}
        </Text>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  panel: {flex: 1},
  display: {alignItems: 'center', rowGap: 6},
  notice: {paddingHorizontal: 24, textAlign: 'center'},
  litres: {
    flexDirection: 'row',
    paddingHorizontal: 20,
    paddingVertical: 8,
    borderRadius: 24,
    backgroundColor: kitWhite,
  },
})
