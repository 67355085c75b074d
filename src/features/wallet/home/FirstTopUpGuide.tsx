import {useEffect, useState, type ReactNode, type RefObject} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {OrvelTooltip} from '@/design/notices/OrvelTooltip'
import {kitBubbleBlue, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {captionTextStyle12, titleTextStyle16} from '@/design/text'
import {useNextTourStep, type CoachMarkStep} from '@/design/notices/tour'
import {TourHost} from '@/design/notices/TourHost'

type FirstTopUpGuideProps = {target: RefObject<View | null>; isEmpty: boolean; children: ReactNode}

/** Shows the owner of a new wallet where to top it up. */
export function FirstTopUpGuide({target, isEmpty, children}: FirstTopUpGuideProps) {
  const [hasSettled, setHasSettled] = useState(false)
  useEffect(() => {
    // The content is ready before the page has finished sliding in.
    const timer = isEmpty && setTimeout(() => setHasSettled(true), 500)
    return () => clearTimeout(timer || undefined)
  }, [isEmpty])
  const step: CoachMarkStep = {
    target,
    hole: {shape: 'rounded', radius: 24},
    tooltip: <Bubble />,
    placement: ({left, top, width, height}, screen) => ({
      top: top + height + 12,
      right: screen.width - left - width,
    }),
  }
  return (
    <TourHost id="wallet_bubble_showcase" version={1} steps={hasSettled && isEmpty ? [step] : []}>
      {children}
    </TourHost>
  )
}

function Bubble() {
  const close = useNextTourStep()
  return (
    <OrvelTooltip
      arrowPosition="TOP_RIGHT"
      cornerOffset={{x: -48, y: 0}}
      color={kitBubbleBlue}
      radius={10}
      width={224}
      arrowSize={8}
      content={
        <View style={styles.bubble}>
          <View style={styles.row}>
            <Text style={[titleTextStyle16(kitWhite), styles.stretch]}>Aún no tienes saldo</Text>
            <Tap onPress={close} label="Cerrar">
              <Picture name="icon_close.svg" width={20} height={20} color={kitWhite} />
            </Tap>
          </View>
          <Text style={captionTextStyle12(kitWhite)}>Transfiere dinero y úsalo para compras, pagos y más.</Text>
        </View>
      }
    />
  )
}

const styles = StyleSheet.create({
  bubble: {padding: 6, rowGap: 10},
  row: {flexDirection: 'row', alignItems: 'center'},
  stretch: {flex: 1},
})
