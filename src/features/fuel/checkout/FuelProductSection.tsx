/*
 * Shows what is being bought, from the lines of a sale. The first fuel line gets its own card on
 * top. A single other line looks the same, while two or more share one summary card that shows
 * their count.
 */
import {StyleSheet, Text, View} from 'react-native'
import {kitNavyText} from '@/design/palette'
import {ProductSummaryCard, ProductSummaryLine} from '@/design/purchases/ProductSummaryCard'
import {boldTextStyle} from '@/design/text'
import {Tile} from '@/design/Tile'
import {decimalText, pesos} from '@/values/thousands'
import type {FuelLine} from './fuelSales'
import {Section} from './Section'

/** The products: fuel first, and several others together in one card. */
export function FuelProductSection({lines}: {lines: FuelLine[]}) {
  // Undefined if the sale has only shop products; then the filter below keeps all lines.
  const fuel = lines.find(line => line.isFuel)
  // Compares by identity, so a second fuel line isn't lost but is listed among the others.
  const others = lines.filter(line => line !== fuel)
  return (
    <Section title="Tu producto">
      <View style={styles.lines}>
        {fuel && <FuelProductCard line={fuel} />}
        {others.length === 1 && <FuelProductCard line={others[0]!} />}
        {others.length > 1 && (
          <ProductSummaryCard icon="cart.svg" count={others.length}>
            {others.map((line, index) => (
              <ProductSummaryLine key={index} {...line} />
            ))}
          </ProductSummaryCard>
        )}
      </View>
    </Section>
  )
}

/** For example "14,5 Litros". */
const litresText = (litres: number) => `${decimalText(litres, 1, 1)} ${litres > 1 ? 'Litros' : 'Litro'}`

/**
 * For fuel, price is per litre and amount is for the whole line: 16 litres at 1250 come to 20000.
 * Other products get no second text line.
 */
const FuelProductCard = ({line: {name, isFuel, price, quantity, amount}}: {line: FuelLine}) => (
  <Tile
    picture={isFuel ? 'lib/assets/general.png' : 'cart.svg'}
    title={name}
    text={isFuel && `${pesos(price)} - ${litresText(quantity)}`}
    end={<Text style={boldTextStyle(kitNavyText)}>{pesos(amount)}</Text>}
  />
)

const styles = StyleSheet.create({lines: {rowGap: 8}})
