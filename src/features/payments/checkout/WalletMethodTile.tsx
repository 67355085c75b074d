import {observer} from 'mobx-react-lite'
import {canWalletPay, isTaken, type Payee, type PaymentMethod} from '@/session/payments/paymentMethods'
import {WalletPaymentPanel} from '@/features/wallet'
import {PaymentMethodTile} from '../methods/PaymentMethodTile'
import {refusalOf} from '../methods/refusalOf'

type WalletMethodTileProps = {
  method: PaymentMethod
  payee?: Payee
  isChosen: boolean
  onPress: () => unknown
  /** What there is to pay, where the balance is shown; it warns when that is less. Without it nobody sees the balance. */
  pesos?: number
  /** Tells analytics where somebody adds money. */
  origin?: string
}

/** The wallet among the ways to pay. One that is closed, blocked or not on this phone says so, and what to do about it. */
export const WalletMethodTile = observer(function WalletMethodTile({
  payee,
  pesos,
  origin,
  ...tile
}: WalletMethodTileProps) {
  const {method, isChosen, onPress} = tile
  const isPossible = !payee || isTaken(payee, method.kind)
  const plain = <PaymentMethodTile {...tile} refusal={refusalOf(method, payee)} />
  if (!isPossible || (pesos === undefined && canWalletPay())) return plain
  return <WalletPaymentPanel isChosen={isChosen} onPick={onPress} pesos={pesos} origin={origin} until={plain} />
})
