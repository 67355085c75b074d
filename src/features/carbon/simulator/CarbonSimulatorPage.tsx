/*
 * Lets a person pick a fuel and an amount, then shows their share, the equal share from Orvel, the
 * total and what it would offset. One simulator per mounted page holds those values: the fields
 * write into it, and the observer components read from it and redraw when it changes. The page
 * itself keeps just the focus state of the amount field. Leaving that field starts a simulation,
 * and the activation button has no handler until a calculation exists.
 */
import {observer} from 'mobx-react-lite'
import {useRef, useState, type ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {ChoiceField} from '@/design/fields/ChoiceField'
import {KeyboardDoneBar} from '@/design/fields/KeyboardDoneBar'
import {OrvelButton} from '@/design/OrvelButton'
import {kitGreyText, kitNavyText, kitSurfaceBlue} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Screen} from '@/design/Screen'
import {ShimmerBox} from '@/design/lists/ShimmerBox'
import {bodyTextStyle14, bodyTextStyle16, buildTextStyle, captionTextStyle12} from '@/design/text'
import {TextField, type TextFieldHandle} from '@/design/TextField'
import {pastedAmount, pesos, withThousandsDots} from '@/values/thousands'
import {openActivationSheet} from '../CarbonActivationSheet'
import {EquivalenceCards} from '../EquivalenceCards'
import {CarbonSimulator} from './CarbonSimulator'
import {FuelTypeSheet} from './FuelTypeSheet'

export const CarbonSimulatorPage = observer(function CarbonSimulatorPage() {
  // The initializer function runs once per mount, so redraws keep the same simulator. Writing `new
  // CarbonSimulator()` directly would build an unused one on each render.
  const [simulator] = useState(() => new CarbonSimulator())
  const amount = useRef<TextFieldHandle>(null)
  // True from focus to blur of the amount field; meanwhile the page draws the done bar above the
  // button and points it at the field through the ref.
  const [isTyping, setIsTyping] = useState(false)
  // The programme matches the person's share one for one, so a single value feeds three figures: a
  // share of 150 shows as 150, 150 and 300.
  const {clientShare, hasCalculated, calculating} = simulator

  return (
    <Screen
      title="Simula tu aporte"
      contentStyle={styles.page}
      bottom={
        <>
          {isTyping && (
            <View style={styles.keyboardBar}>
              <KeyboardDoneBar focusNode={amount} />
            </View>
          )}
          <OrvelButton
            label="Activar programa"
            wide
            onPressed={hasCalculated ? () => openActivationSheet('simulador') : null}
          />
        </>
      }
    >
      <FuelField simulator={simulator} />
      <TextField
        ref={amount}
        label="Monto a cargar"
        hint="30.000"
        prefix="$"
        keyboard="numeric"
        hasOwnKeysBar
        submitKey="done"
        maxLength={6}
        readPasted={pastedAmount}
        value={simulator.amount}
        onChange={simulator.typeAmount}
        error={simulator.amountError}
        onFocus={() => setIsTyping(true)}
        onSubmit={simulator.submitAmount}
        onBlur={() => {
          setIsTyping(false)
          // Moving elsewhere counts as finishing the amount, so the figures follow even when the
          // keyboard's done key was not pressed.
          simulator.simulate()
        }}
      />
      <View style={[styles.line, styles.card]}>
        <View style={styles.share}>
          <Text style={bodyTextStyle14(kitGreyText)}>Tú aportas</Text>
          <Figure isLoading={calculating} size={24} text={`${pesos(clientShare)} pesos`} />
        </View>
        <Picture name="contribution_hand_footprint.svg" size={72} />
      </View>
      <View style={styles.line}>
        <Text style={bodyTextStyle14(kitGreyText)}>Orvel aporta</Text>
        <Figure isLoading={calculating} text={pesos(clientShare)} />
      </View>
      <View style={styles.line}>
        <Text style={bodyTextStyle14(kitGreyText)}>Aporte total</Text>
        <Figure isLoading={calculating} text={pesos(clientShare * 2)} />
      </View>
      <Equivalences simulator={simulator} />
    </Screen>
  )
})

/**
 * The page does not read the fuel itself, so a new fuel alone redraws this field and not the whole
 * page.
 */
const FuelField = observer(function FuelField({simulator}: {simulator: CarbonSimulator}) {
  const choose = async () => {
    const fuel = await ask<string>(answer => <FuelTypeSheet chosen={simulator.fuel} onAnswer={answer} />, 'sheet')
      .answered
    // A sheet that closes without a choice answers `undefined`, and the fuel chosen before then
    // stays.
    if (fuel) simulator.chooseFuel(fuel)
  }
  return (
    <ChoiceField
      label="Tipo de combustible"
      value={simulator.fuel}
      onPress={choose}
      trailing={<Picture name="chevron_down.svg" size={20} />}
    />
  )
})

const Equivalences = observer(function Equivalences({simulator}: {simulator: CarbonSimulator}) {
  const {result, kilograms, calculating} = simulator
  // Hidden until there is a result. While one is held, a recalculation keeps the sentence and the
  // cards in place and only marks their figures as loading.
  if (!result) return null
  const grey = bodyTextStyle16(kitGreyText)
  // Quantities are scaled from the kilograms: with 20 kg, a factor of 0.5 gives 10. A fragment is
  // returned so that these rows sit among the page's own rows and share its gap.
  return (
    <>
      <View style={styles.sentence}>
        <Text style={grey}>Juntos compensaríamos </Text>
        <Figure isLoading={calculating} text={`${withThousandsDots(kilograms)} kg `} />
        <Text style={grey}>CO2e,</Text>
      </View>
      <Text style={[grey, styles.second]}>equivalente a:</Text>
      <EquivalenceCards equivalences={result} quantityOf={factor => kilograms * factor} isLoading={calculating} />
      <View style={[styles.line, styles.note]}>
        <Picture name="lib/assets/svg/info_circle.svg" size={20} />
        <Text style={[captionTextStyle12(kitGreyText), styles.share]}>
          Los montos simulados pueden variar según el precio del combustible.
        </Text>
      </View>
    </>
  )
})

/**
 * The placeholder is as high as the font size, 24 for the person's share and 16 by default, so it
 * stays in scale with the number it replaces.
 */
function Figure({isLoading, text, size = 16}: {isLoading: boolean; text: string; size?: number}): ReactNode {
  if (isLoading) return <ShimmerBox width={72} height={size} borderRadius={6} />
  return <Text style={buildTextStyle({color: kitNavyText, size, weight: 700})}>{text}</Text>
}

/**
 * `keyboardBar` widens the bar by 24 on both sides. `second` takes 12 off the page's gap of 16,
 * which leaves 4 below the sentence. `note` must come after `line` in a style list, because it
 * overrides that style's alignment and gap.
 */
const styles = StyleSheet.create({
  page: {rowGap: 16},
  keyboardBar: {marginHorizontal: -24, marginBottom: 8},
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 12,
  },
  card: {padding: 16, borderRadius: 16, backgroundColor: kitSurfaceBlue},
  share: {flex: 1, rowGap: 4},
  second: {marginTop: -12},
  sentence: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', marginTop: 8},
  note: {justifyContent: 'flex-start', columnGap: 8},
})
