import {StyleSheet, Text, View} from 'react-native'
import {kitBannerBlue, kitNavyText} from '../../../design/palette'
import {ProductSummaryCard} from '../../../design/ProductSummaryCard'
import {buildTextStyle} from '../../../design/text'
import {Tile} from '../../../design/Tile'
import {pesos} from '../../../values/thousands'
import type {FuelLine} from './fuelSales'
import {Section} from './Section'

/** What is being paid: the fuel first, a long rest in one card. */
export function FuelProductSection({lines}: {lines: FuelLine[]}) {
  const fuel = lines.find(line => line.isFuel)
  const others = lines.filter(line => line !== fuel)
  return (
    <Section title="Tu producto">
      {fuel && <FuelProductCard line={fuel} />}
      {others.length === 1 && <FuelProductCard line={others[0]!} />}
      {others.length > 1 && (
        <ProductSummaryCard icon="cart.svg" count={others.length}>
          {others.map((line, index) => (
            <ProductLineRow key={index} line={line} />
          ))}
        </ProductSummaryCard>
      )}
    </Section>
  )
}

/** "14,5 Litros" */
export const litresText = (litres: number) =>
  `${litres.toFixed(1).replace('.', ',')} ${litres > 1 ? 'Litros' : 'Litro'}`

const FuelProductCard = ({line: {name, isFuel, price, quantity, amount}}: {line: FuelLine}) => (
  <Tile
    picture={isFuel ? 'surtidor.svg' : 'cart.svg'}
    title={name}
    text={isFuel && `${pesos(price)} - ${litresText(quantity)}`}
    end={<Text style={buildTextStyle({color: kitNavyText, size: 14, weight: 700})}>{pesos(amount)}</Text>}
  />
)

function ProductLineRow({line: {name, quantity, amount}}: {line: FuelLine}) {
  const style = buildTextStyle({color: kitNavyText, size: 14})
  return (
    <View style={styles.row}>
      <View style={styles.badge}>
        <Text style={buildTextStyle({color: kitNavyText, size: 12, weight: 500})}>{quantity}</Text>
      </View>
      <Text style={[style, styles.name]}>{name}</Text>
      <Text style={[style, styles.amount]}>{pesos(amount)}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', columnGap: 12},
  badge: {
    minWidth: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: kitBannerBlue,
  },
  name: {flex: 2},
  amount: {flex: 1, textAlign: 'right'},
})
