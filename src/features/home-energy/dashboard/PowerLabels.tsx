/*
 * Draws the power readings around the picture of the home, each with a line that ends in a dot.
 * `PowerLabels` takes the flows from the store and gives each label its position, in points of a
 * 375-point-wide layout. `PowerLabel` scales that position and shows a placeholder while the
 * reading is loading.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {kitGreyText, kitNavyText, kitStepBlue} from '@/design/palette'
import {ShimmerBox} from '@/design/lists/ShimmerBox'
import {boldTextStyle, captionTextStyle12} from '@/design/text'
import {homeEnergy} from '../HomeEnergyStore'
import {formatReading} from '../readings'

/** Power of each device, with a line to the device in the picture. */
export const PowerLabels = observer(function PowerLabels({scale}: {scale: number}) {
  // Without figures the powers stay `undefined` and show placeholders, whereas a loaded but empty
  // reading counts as 0. The battery differs: its label is left out in both cases.
  const flows = homeEnergy().day?.flows
  return (
    <>
      <PowerLabel name="Generación" power={flows && (flows.solar ?? 0)} from="top" x={-70} line={65} scale={scale} />
      <PowerLabel name="Consumo" power={flows && (flows.house ?? 0)} from="top" x={76} line={180} scale={scale} />
      {flows?.battery != null && (
        <PowerLabel
          name="Batería"
          power={flows.battery}
          charge={flows.batteryStateOfCharge}
          from="bottom"
          x={-94}
          line={98}
          scale={scale}
        />
      )}
      <PowerLabel
        name="Red eléctrica"
        power={flows && (flows.grid ?? 0)}
        from="bottom"
        x={70}
        line={45}
        scale={scale}
      />
    </>
  )
})

type PowerLabelProps = {
  name: string
  /** `undefined` while loading. */
  power: number | undefined
  /**
   * State of charge in percent; left out of the text when null or missing, but shown when 0.
   */
  charge?: number | null
  from: 'top' | 'bottom'
  /**
   * Offset from the middle of the layout; negative values lie to the left.
   */
  x: number
  /**
   * Length of the connector before scaling, including its dot.
   */
  line: number
  scale: number
}

function PowerLabel({name, power, charge, from, x, line, scale}: PowerLabelProps) {
  const isUpper = from === 'top'
  // 187.5 is half of 375. With `x` at -70, `left` is 117.5 at scale 1 and 235 at scale 2.
  const place = {left: (187.5 + x) * scale, ...(isUpper ? {top: 0} : {bottom: 38 * scale})}
  // Upper labels have their text at the top and the dot at the lower end of the line; lower labels
  // are mirrored, so the dots point towards the picture.
  return (
    <View style={[styles.label, place, {alignItems: isUpper ? 'flex-start' : 'flex-end'}]}>
      <View style={[styles.connector, {height: line * scale, flexDirection: isUpper ? 'column' : 'column-reverse'}]}>
        <View style={styles.line} />
        <View style={styles.dot} />
      </View>
      {power === undefined ? (
        <ShimmerBox width={64} height={36} margin={{}} borderRadius={8} />
      ) : (
        <View>
          <Text style={boldTextStyle(kitNavyText)}>
            {`${formatReading(power)} kW ${charge == null ? '' : ` · ${formatReading(charge)} %`}`}
          </Text>
          <Text style={captionTextStyle12(kitGreyText)}>{name}</Text>
        </View>
      )}
    </View>
  )
}

/**
 * The negative margin is half the connector's width and centres the line on `left`.
 */
const styles = StyleSheet.create({
  label: {position: 'absolute', flexDirection: 'row', columnGap: 8},
  connector: {width: 7, marginLeft: -3.5, alignItems: 'center'},
  line: {flex: 1, width: 1.5, backgroundColor: kitStepBlue},
  dot: {width: 7, height: 7, borderRadius: 3.5, backgroundColor: kitStepBlue},
})
