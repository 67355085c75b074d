import {observer} from 'mobx-react-lite'
import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {pesos} from '@/values/thousands'
import type {CartLine} from '../cart/CartLine'
import {Foot} from '../controls/Foot'
import {QuantityStepper} from '../controls/QuantityStepper'
import {AmountButton, StoreButton} from '../controls/StoreButton'

type LineBarProps = {
  line: CartLine
  label: string
  onPress: () => unknown
  onChange?: (units: number) => unknown
  /** Hides the stepper: the caller needs exactly one unit. */
  isSingle?: boolean
  /** Shown above the bar. */
  children?: ReactNode
}

/** The quantity of a line and its price, with the button that adds it. */
export const LineBar = observer(function LineBar({line, label, onPress, onChange, isSingle, children}: LineBarProps) {
  const {quantity, product, total, isComplete} = line
  return (
    <Foot>
      {children}
      {isSingle ? (
        <View style={styles.grows}>
          <StoreButton label={`${label} ${pesos(total)}`} onPress={isComplete ? onPress : undefined} />
        </View>
      ) : (
        <>
          <QuantityStepper quantity={quantity} name={product.nombre} onChange={onChange ?? line.changeBy} />
          <AmountButton label={label} amount={total} onPress={isComplete ? onPress : undefined} />
        </>
      )}
    </Foot>
  )
})

const styles = StyleSheet.create({grows: {flex: 1}})
