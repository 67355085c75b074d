/*
 * Turns a quote into a price card with amount, fee and total, and below it the exchange rate. The
 * kind of the quote drives the whole view: a completed one supplies the texts, a loading one puts
 * shimmer boxes in their place, and other kinds show zeros without a rate. The values and the rate
 * pass through `Appearing`, which remounts on a new text and so plays its fade again.
 */
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Badge} from '@/design/notices/Badge'
import {Motion} from '@/design/motion/Motion'
import {kitGreyText, kitNavyText, kitStepBlue} from '@/design/palette'
import {ShimmerBox} from '@/design/lists/ShimmerBox'
import {bodyTextStyle14, buildTextStyle, mediumTextStyle} from '@/design/text'
import {amountIn} from '../parts'
import type {Quote} from './SendMoneyState'

/**
 * Used for text on the blue card; the rate below the card has its own colours.
 */
const nearlyWhite = '#FBFCFE'

/** The price of a transfer, with zeros until there is one. */
export function SimulationSummary({quote}: {quote: Quote}) {
  // Stays undefined unless the quote is completed, hence the optional chaining in the rows and no
  // discount badge before then.
  const simulation = quote.kind === 'completed' ? quote.simulation : undefined
  const isLoading = quote.kind === 'loading'
  // The zero stands in for the whole simulation, not for a single field of it.
  const value = (text: string | undefined) => amountIn('CLP', simulation ? text : '0')
  // A plain function, not a component: a component type created in here would be new on each
  // render, so React would remount the rows and restart their fades. The `!!` keeps an empty
  // discount from reaching React Native as a bare string outside a `Text`. A discount of "20%"
  // reads "20% dcto".
  const row = (label: string, text: string | undefined, more: {badge?: string; isTotal?: boolean} = {}) => (
    <View style={styles.row}>
      <Text style={bodyTextStyle14(nearlyWhite)}>{label}</Text>
      {!!more.badge && <Badge text={`${more.badge} dcto`} color="#34C85A" textColor={nearlyWhite} />}
      <View style={styles.value}>
        {isLoading ? (
          <ShimmerBox width="100%" height={16} borderRadius={4} />
        ) : (
          <Appearing of={text}>
            <Text
              style={buildTextStyle({color: nearlyWhite, ...(more.isTotal ? {size: 16, weight: 700} : {size: 14})})}
            >
              {value(text)}
            </Text>
          </Appearing>
        )}
      </View>
    </View>
  )
  return (
    <View style={styles.summary}>
      <View style={styles.card}>
        {row('Cantidad a convertir', simulation?.cantidad_a_convertir)}
        {row('Comisión de envío', simulation?.comision, {badge: simulation?.descuento})}
        <View style={styles.line} />
        {row('Total a pagar', simulation?.monto, {isTotal: true})}
      </View>
      {isLoading && <ShimmerBox width="100%" height={16} borderRadius={4} />}
      {simulation && (
        <Appearing of={simulation.tipo_cambio}>
          <View style={styles.rate}>
            <Text style={bodyTextStyle14(kitGreyText)}>Tipo de cambio</Text>
            <Text
              style={mediumTextStyle(kitNavyText)}
            >{`$1 ${simulation.moneda_destino} = $${simulation.tipo_cambio} CLP`}</Text>
          </View>
        </Appearing>
      )}
    </View>
  )
}

/** Fades in when `of` changes. */
const Appearing = ({of, children}: {of: string | undefined; children: ReactNode}) => (
  <Motion key={of} frames={[{opacity: 0}, {opacity: 1}]} ms={400}>
    {children}
  </Motion>
)

/**
 * `value` takes the width left beside the label, which gives the shimmer's 100% something to fill.
 * `minHeight` keeps a row at 22 or more when the 16 point shimmer replaces its text.
 */
const styles = StyleSheet.create({
  summary: {rowGap: 12},
  card: {rowGap: 10, padding: 16, borderRadius: 18, backgroundColor: kitStepBlue},
  row: {minHeight: 22, flexDirection: 'row', alignItems: 'center', columnGap: 8},
  value: {flex: 1, alignItems: 'flex-end'},
  line: {height: 1, backgroundColor: '#FFFFFF33'},
  rate: {flexDirection: 'row', justifyContent: 'space-between', paddingHorizontal: 16},
})
