import {observer} from 'mobx-react-lite'
import type {CartLine} from '../cart/CartLine'
import {Foot} from '../controls/Foot'
import {QuantityStepper} from '../controls/QuantityStepper'
import {AmountButton} from '../controls/StoreButton'

type LineBarProps = {
  line: CartLine
  label: string
  onPress: () => unknown
  onChange?: (units: number) => unknown
  /** One unit is all that is wanted. */
  isSingle?: boolean
}

/** How many of a product, and what they cost as they are configured. */
export const LineBar = observer(function LineBar({line, label, onPress, onChange, isSingle}: LineBarProps) {
  const {quantity, product, total, isComplete} = line
  return (
    <Foot>
      {!isSingle && <QuantityStepper quantity={quantity} name={product.nombre} onChange={onChange ?? line.changeBy} />}
      <AmountButton label={label} amount={total} onPress={isComplete ? onPress : undefined} />
    </Foot>
  )
})
