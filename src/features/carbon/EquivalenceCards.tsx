/*
 * Draws a horizontal row of cards that express an amount of emissions as everyday quantities. The
 * caller supplies the equivalences and a function that turns a factor into a quantity, so the row
 * does no arithmetic of its own. Each card then formats its quantity by unit, with one decimal for
 * "kg" and a whole number otherwise. While loading, shimmers stand in for the cards and the
 * function is not called.
 */
import {StyleSheet, Text, View} from 'react-native'
import {CardRow} from '@/design/lists/CardRow'
import {kitGreyText, kitNavyText, kitSurfaceBlue, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ShimmerBox} from '@/design/lists/ShimmerBox'
import {bodyTextStyle14, buildTextStyle, mediumTextStyle12} from '@/design/text'
import {formatEquivalenceQuantity, type CarbonEquivalence} from './equivalences'

type EquivalenceCardsProps = {
  equivalences: CarbonEquivalence[]
  /** Turns units per kilogram into the quantity to show. */
  quantityOf: (factor: number) => number
  /**
   * Swaps each card for a shimmer. There is one shimmer per equivalence, so the list must be
   * filled during loading too: an empty list draws an empty row.
   */
  isLoading: boolean
}

export function EquivalenceCards({equivalences, quantityOf, isLoading}: EquivalenceCardsProps) {
  // The icon is the key in both branches, so icons must be unique within the list. The shimmer's
  // 300 by 120 repeats the card's width and minimum height, which keeps the row from jumping when
  // the quantities arrive.
  return (
    <CardRow style={styles.acrossScreen} contentContainerStyle={styles.row}>
      {equivalences.map(equivalence =>
        isLoading ? (
          <ShimmerBox key={equivalence.icon} width={300} height={120} margin={{}} borderRadius={16} />
        ) : (
          <EquivalenceCard key={equivalence.icon} {...equivalence} quantity={quantityOf(equivalence.factor)} />
        ),
      )}
    </CardRow>
  )
}

function EquivalenceCard({leadText, icon, unit, trailingText, quantity}: CarbonEquivalence & {quantity: number}) {
  return (
    <View style={styles.card}>
      <View style={styles.texts}>
        <Text style={[mediumTextStyle12(kitWhite), styles.chip]}>{leadText}</Text>
        <Text style={buildTextStyle({color: kitNavyText, size: 18, weight: 700})}>
          {`${formatEquivalenceQuantity(unit, quantity)} ${unit}`}
        </Text>
        <Text style={bodyTextStyle14(kitGreyText)}>{trailingText}</Text>
      </View>
      <Picture name={icon} size={84} />
    </View>
  )
}

/**
 * The margin of -24 cancels a parent's side padding of 24, so cards scroll to the screen's edges,
 * and the row's own padding of 24 lines the first card up with the rest again. Change the two
 * together.
 */
const styles = StyleSheet.create({
  acrossScreen: {flexGrow: 0, marginHorizontal: -24},
  row: {paddingHorizontal: 24, columnGap: 12},
  card: {
    width: 300,
    minHeight: 120,
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    padding: 16,
    borderRadius: 16,
    backgroundColor: kitSurfaceBlue,
  },
  texts: {flex: 1, alignItems: 'flex-start', rowGap: 4},
  chip: {
    marginBottom: 4,
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: 12,
    overflow: 'hidden',
    backgroundColor: kitNavyText,
  },
})
