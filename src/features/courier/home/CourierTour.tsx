/*
 * Lays a tour of three steps over the courier's home, each with a bubble below the element that it
 * explains. The texts and shapes are fixed here, while the elements come from the parent as refs.
 * CourierTour joins the two by index into the marks that TourHost takes, and each Bubble moves the
 * tour on with its button.
 */
import type {ReactNode, RefObject} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {OrvelTooltip, type TooltipArrowPosition} from '@/design/notices/OrvelTooltip'
import {kitBubbleBlue, kitWhite} from '@/design/palette'
import {useScreenSize} from '@/design/screen'
import {bodyTextStyle14, captionTextStyle12, subtitleTextStyle} from '@/design/text'
import {useNextTourStep, type CoachMarkStep} from '@/design/notices/tour'
import {TourHost} from '@/design/notices/TourHost'

type TourStep = Pick<CoachMarkStep, 'hole' | 'padding'> & {
  title: string
  text: string
  button: string
  arrow: TooltipArrowPosition
}

/**
 * The order must match the targets that CourierHomeScreen passes: search field, first shortcut,
 * help. The counter in the bubble uses the length of this list, so a new step also needs a new
 * target.
 */
const steps: TourStep[] = [
  {
    title: 'Seguimiento',
    text: 'Aquí podrás ingresar el número de seguimiento enviado a tu correo.',
    button: 'Siguiente',
    arrow: 'TOP_RIGHT',
    hole: {shape: 'rounded', radius: 48},
  },
  {
    title: 'Envío',
    text: 'Desde aquí podrás iniciar el proceso de envío y encontrar Puntos Nimbo  y estaciones Orvel habilitadas.',
    button: 'Siguiente',
    arrow: 'TOP_LEFT',
    hole: {shape: 'rounded', radius: 16},
  },
  {
    title: 'Ayuda',
    text: 'Aquí podrás resolver tus dudas sobre envíos y seguimiento.',
    button: 'Comenzar',
    arrow: 'TOP_RIGHT',
    hole: {shape: 'circle'},
    padding: 4,
  },
]

type CourierTourProps = {
  /** The element that each step explains. */
  targets: RefObject<View | null>[]
  children: ReactNode
}

/** Explains the home to a user who opens it for the first time. */
export function CourierTour({targets, children}: CourierTourProps) {
  const marks = steps.map((step, index): CoachMarkStep => {
    // Keeps the bubble on the side of its arrow. The step with TOP_LEFT explains the left shortcut
    // and sits 24 from the left edge; the other two sit 24 from the right.
    const side = step.arrow === 'TOP_LEFT' ? {left: 24} : {right: 24}
    return {
      target: targets[index]!,
      dim: 0.8,
      hole: step.hole,
      padding: step.padding,
      // Puts the bubble 12 below the element: one at top 100 with height 80 gets its bubble at
      // 192.
      placement: ({top, height}) => ({top: top + height + 12, ...side}),
      tooltip: <Bubble step={step} counter={`${index + 1} de ${steps.length}`} />,
    }
  })
  return (
    <TourHost id="nimboExpress_home_bubble_showcase" version={3} onScrimTap="end" steps={marks}>
      {children}
    </TourHost>
  )
}

/**
 * The last button calls the same next as the others and differs only in its label.
 */
function Bubble({step: {title, text, button, arrow}, counter}: {step: TourStep; counter: string}) {
  const next = useNextTourStep()
  // The bubble takes 70 % of the screen's width, so 280 on a screen of 400.
  const {width} = useScreenSize()
  // White with blue text, because the primary button now lies on the bubble's blue ground.
  const look = OrvelButtonStyle.primary.copyWith({
    enabledFillColor: kitWhite,
    enabledBorderColor: kitWhite,
    enabledTextStyle: subtitleTextStyle({color: kitBubbleBlue}),
  })
  return (
    <OrvelTooltip
      arrowPosition={arrow}
      color={kitBubbleBlue}
      radius={12}
      width={width * 0.7}
      arrowSize={16}
      content={
        <View style={styles.bubble}>
          <View style={styles.head}>
            <Heading size={16} color={kitWhite}>
              {title}
            </Heading>
            <Text style={bodyTextStyle14(kitWhite)}>{counter}</Text>
          </View>
          <Text style={captionTextStyle12(kitWhite)}>{text}</Text>
          <OrvelButton label={button} size="small" align="flex-end" style={look} onPressed={next} />
        </View>
      }
    />
  )
}

const styles = StyleSheet.create({
  bubble: {padding: 8, rowGap: 8},
  head: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
})
