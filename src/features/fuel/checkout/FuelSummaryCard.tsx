/*
 * Breaks the price of a sale down into rows, from the subtotal through coupons, tip and carbon
 * compensation to the total. The amounts come from the observed checkout and nothing is added up
 * here, so the rows change when the checkout does. SummaryRow gives them a common layout.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {kitGreyText, kitNavyText} from '../../../design/palette'
import {buildTextStyle} from '../../../design/text'
import {pesos} from '../../../values/thousands'
import type {FuelCheckout} from './FuelCheckout'
import {Card, Section} from './Section'

const green = '#0A8F5B'

/** How the total comes about. */
export const FuelSummaryCard = observer(function FuelSummaryCard({checkout}: {checkout: FuelCheckout}) {
  // The total may be undefined, in which case its row is left out instead of showing a zero.
  const {sale, price, tip, carbon, total, paysAttendant} = checkout
  const isSelfService = sale.road === 'selfService'
  // Coupons are left out if the attendant is paid, as is the tip further down; the carbon row
  // doesn't depend on this. Until there is a price, the list is empty.
  const coupons = paysAttendant ? [] : (price?.coupons ?? [])
  return (
    <Section title="Resumen">
      <Card>
        <SummaryRow label="Subtotal" amount={pesos(sale.total)} />
        {coupons.map(({cuponId, Linea, DescripcionCupon, GlosaCupones, ValorCupon}) => (
          <SummaryRow
            key={cuponId + Linea}
            label={sale.road === 'attended' ? DescripcionCupon : GlosaCupones}
            amount={isSelfService ? pesos(ValorCupon) : `-${pesos(ValorCupon)}`}
            color={green}
          />
        ))}
        {tip > 0 && !paysAttendant && <SummaryRow label="Propina" amount={`+${pesos(tip)}`} />}
        {carbon > 0 && <SummaryRow label="Compensación Huella de carbono" amount={`+${pesos(carbon)}`} />}
        {total !== undefined && <SummaryRow label="Total" amount={pesos(total)} isTotal />}
      </Card>
    </Section>
  )
})

type SummaryRowProps = {label: string; amount: string; color?: string; isTotal?: boolean}

/**
 * isTotal wins over color: a total is navy and bold whatever colour is passed.
 */
function SummaryRow({label, amount, color = kitGreyText, isTotal = false}: SummaryRowProps) {
  const style = buildTextStyle({color: isTotal ? kitNavyText : color, size: 14, weight: isTotal ? 700 : 400})
  return (
    <View style={styles.row}>
      <Text style={[style, styles.label]}>{label}</Text>
      <Text style={style}>{amount}</Text>
    </View>
  )
}

const styles = StyleSheet.create({row: {flexDirection: 'row', columnGap: 12}, label: {flex: 1}})
