/*
 * Explains the search bar, the scan button and the cart in a tour laid over the catalogue. The
 * caller owns the refs of the three targets and attaches them to its views; each step joins one of
 * them to a placement and a bubble, and `TourHost` runs the steps around the children. The button
 * in a bubble moves on through `useNextTourStep`.
 */
import type {ReactNode, RefObject} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {OrvelTooltip, type TooltipArrowPosition} from '@/design/notices/OrvelTooltip'
import {kitBlue, kitWhite} from '@/design/palette'
import {useScreenSize} from '@/design/screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, mediumTextStyle12} from '@/design/text'
import {useNextTourStep, type CoachMarkStep} from '@/design/notices/tour'
import {TourHost} from '@/design/notices/TourHost'
import {storeModule} from '../StoreModule'

type Target = RefObject<View | null>
/**
 * `arrow` has to suit the step's placement: a bubble below its target has the arrow at its top,
 * one above it at its bottom.
 */
type BubbleProps = {title: string; text: string; label: string; arrow: TooltipArrowPosition}

/** A tour of the menu, shown on the first visit. */
export function CatalogueTour({
  search,
  scan,
  cart,
  children,
}: Record<'search' | 'scan' | 'cart', Target> & {children: ReactNode}) {
  const {isReadOnly, entry} = storeModule()
  const {height} = useScreenSize()
  // Puts the bubble 14 under the target's lower edge: a target at 100 with a height of 48 gives a
  // top of 162.
  const below: CoachMarkStep['placement'] = target => ({top: target.top + target.height + 14, left: 24, right: 24})
  const steps: CoachMarkStep[] = [
    {
      target: search,
      hole: {shape: 'rounded', radius: 16},
      placement: below,
      tooltip: (
        <Bubble
          title="Buscar productos"
          text="Puedes usar este buscador o la barra de categorías para buscar productos"
          label="Siguiente"
          arrow="TOP_LEFT"
        />
      ),
    },
    {
      target: scan,
      hole: {shape: 'rounded', radius: 16},
      // `bottom` counts from the lower edge of the screen, so the target's top is subtracted from
      // the height. On a screen 800 high, a target at 700 gives 114, and the bubble ends 14 above
      // the button.
      placement: target => ({bottom: height - target.top + 14, left: 24, right: 24}),
      tooltip: (
        <Bubble
          title="Escanear productos"
          text={'Presiona este botón para escanear los\n productos de las góndolas'}
          label="Siguiente"
          arrow="BOTTOM"
        />
      ),
    },
    {
      target: cart,
      hole: {shape: 'rounded', radius: 20},
      placement: below,
      tooltip: (
        <Bubble
          title="Ir al carro de compras"
          text="Para ver tus productos y finalizar la compra, presiona este botón"
          label="Entendido"
          arrow="TOP_RIGHT"
        />
      ),
    },
  ]
  // Without scanning, the second step is left out and the tour goes from the search bar to the
  // cart. The filter recognises the step by the identity of its ref.
  const canScan = !isReadOnly && entry.kind === 'scanGo'
  return (
    <TourHost
      id="my_bubble_showcases_home"
      version={1}
      steps={steps.filter(({target}) => canScan || target !== scan).map(step => ({...step, shade: kitWhite, dim: 0.8}))}
      onScrimTap="next"
    >
      {children}
    </TourHost>
  )
}

function Bubble({title, text, label, arrow}: BubbleProps) {
  const next = useNextTourStep()
  // The width less 48 matches the insets of 24 on both sides in the placements, for instance 312
  // on a screen of 360. Change them together.
  const {width} = useScreenSize()
  return (
    <OrvelTooltip
      arrowPosition={arrow}
      color={kitBlue}
      radius={12}
      width={width - 48}
      arrowSize={15}
      content={
        <View style={styles.bubble}>
          <Heading size={16} color={kitWhite}>
            {title}
          </Heading>
          <Text style={bodyTextStyle14(kitWhite)}>{text}</Text>
          <Tap onPress={next} style={styles.label}>
            <Text style={mediumTextStyle12(kitBlue)}>{label}</Text>
          </Tap>
        </View>
      }
    />
  )
}

const styles = StyleSheet.create({
  bubble: {padding: 8, rowGap: 6},
  label: {
    alignSelf: 'flex-end',
    paddingHorizontal: 12,
    paddingVertical: 6,
    borderRadius: 12,
    backgroundColor: kitWhite,
  },
})
