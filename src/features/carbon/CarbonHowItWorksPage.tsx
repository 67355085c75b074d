/*
 * Explains with a worked example how the cost of compensating a fuel purchase is split between the
 * user and Orvel, and leads on to the simulator or to activation. The example's figures come ready
 * from carbonCalculator; this page only formats them and reveals them after a delay. No figure
 * depends on the user's input.
 */
import {useEffect, useState, type ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {OrvelButton} from '@/design/OrvelButton'
import {kitBlue, kitCardBorder, kitGreyText, kitNavyText, kitSurfaceBlue, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {scaledText} from '@/design/screen'
import {ShimmerBox} from '@/design/lists/ShimmerBox'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, bodyTextStyle16, captionTextStyle12, mediumTextStyle, titleTextStyle16} from '@/design/text'
import {withThousandsDots} from '@/values/thousands'
import {example} from './carbonCalculator'
import {openActivationSheet} from './CarbonActivationSheet'
import {CarbonFaqButton} from './CarbonFaqButton'
import {openSimulator} from './simulator/openSimulator'

/**
 * One value for the questions button, the activation sheet and the simulator, so analytics sees
 * the same source for all three.
 */
const origin = 'como funciona'

export function CarbonHowItWorksPage() {
  return (
    <Screen
      title="¿Cómo funciona?"
      action={<CarbonFaqButton origin={origin} />}
      bottom={<OrvelButton label="Activar programa" wide onPressed={() => openActivationSheet(origin)} />}
      contentStyle={styles.page}
    >
      <View style={styles.picture}>
        <Picture name="how_it_works.svg" height={160} />
      </View>
      <Text style={bodyTextStyle16(kitGreyText)}>
        Cada vez que cargues combustible, <Strong>calcularemos el monto</Strong> necesario para compensar las emisiones
        de tu carga.
      </Text>
      <Text style={bodyTextStyle16(kitGreyText)}>
        De este monto, Orvel aportará el 50% y tú el otro 50%, logrando que tu carga sea{' '}
        <Strong>carbono neutral.</Strong>
      </Text>
      <View style={styles.row}>
        <Heading size={16}>Por ejemplo</Heading>
        <Tap onPress={() => openSimulator(origin)} role="link">
          <Text style={mediumTextStyle(kitBlue)}>Simula tu aporte</Text>
        </Tap>
      </View>
      <ExampleCard />
    </Screen>
  )
}

/**
 * Meant to be nested in another Text, where it flows within the sentence and changes only the
 * style of its words.
 */
const Strong = ({children}: {children: ReactNode}) => <Text style={titleTextStyle16(kitNavyText)}>{children}</Text>

/**
 * Both parties pay half, so clientShare serves for the user's row and for Orvel's, and the total
 * is twice that. With a share of 50, the rows would read $50, $50 and $100. Changing the split
 * means changing these rows as well as the text above.
 */
function ExampleCard() {
  const {pesos, totalPaid, clientShare} = example
  return (
    <View style={styles.card}>
      <View style={[styles.row, styles.purchase]}>
        <Column label="Si cargas">
          <LateFigure text={`$${withThousandsDots(pesos)}`} />
        </Column>
        <View style={styles.column}>
          <Picture name="icon_fuel_footprint.svg" size={24} />
          <Text style={captionTextStyle12(kitGreyText)}>Gas 93</Text>
        </View>
        <Column label="Pagas">
          <LateFigure text={`$${withThousandsDots(totalPaid)}`} />
        </Column>
      </View>
      <View style={styles.shares}>
        <Share label="Tú aportas" pesos={clientShare} />
        <Share label="Orvel aporta" pesos={clientShare} />
        <Share label="Aporte total" pesos={clientShare * 2} />
      </View>
    </View>
  )
}

function Column({label, children}: {label: string; children: ReactNode}) {
  return (
    <View style={styles.column}>
      <Text style={captionTextStyle12(kitGreyText)}>{label}</Text>
      {children}
    </View>
  )
}

function Share({label, pesos}: {label: string; pesos: number}) {
  return (
    <View style={styles.row}>
      <Text style={bodyTextStyle14(kitGreyText)}>{label}</Text>
      <LateFigure text={`$${pesos}`} />
    </View>
  )
}

/** Shows a placeholder for two seconds, as if the figure were being calculated. */
function LateFigure({text}: {text: string}) {
  // Each figure has its own timer, but all of them mount with the card, so they appear together.
  // The state is lost on unmounting, so the delay runs again when the page is opened anew.
  const [isThere, setIsThere] = useState(false)
  useEffect(() => {
    const timer = setTimeout(() => setIsThere(true), 2000)
    return () => clearTimeout(timer)
  }, [])
  // The box has the same height before and after the figure appears, so the rows don't jump. It
  // follows the scaled text size: if scaledText(16) is 16, 20.8 is rounded up to 21, and the
  // placeholder is 15 high.
  const height = Math.ceil(scaledText(16) * 1.3)
  return (
    <View style={{height, justifyContent: 'center'}}>
      {isThere ? (
        <Text style={titleTextStyle16(kitNavyText)}>{text}</Text>
      ) : (
        <ShimmerBox width={64} height={height - 6} borderRadius={6} />
      )}
    </View>
  )
}

/**
 * `overflow: 'hidden'` on the card clips the blue background of `purchase` to the rounded corners.
 */
const styles = StyleSheet.create({
  page: {rowGap: 16},
  picture: {alignItems: 'center'},
  row: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', columnGap: 12},
  card: {borderWidth: 1, borderRadius: 16, borderColor: kitCardBorder, overflow: 'hidden', backgroundColor: kitWhite},
  purchase: {padding: 16, backgroundColor: kitSurfaceBlue},
  column: {flex: 1, alignItems: 'center', rowGap: 4},
  shares: {padding: 16, rowGap: 8},
})
