import {observer} from 'mobx-react-lite'
import {accepts, canWalletPay, type Payee, type PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {PaymentMethodTile} from '../methods/PaymentMethodTile'
import {refusalOf} from '../methods/refusalOf'
import {WalletPaymentPanel} from './WalletPaymentPanel'

type WalletMethodTileProps = {
  method: PaymentMethod
  payee?: Payee
  isChosen: boolean
  onPress: () => unknown
  /** The amount to pay. With it the tile shows the balance, and warns when that is too low. */
  pesos?: number
  /** Page from which the user adds money, for analytics. */
  origin?: string
}

/** The wallet as a payment method. If it can't pay, the tile says why and what to do. */
export const WalletMethodTile = observer(function WalletMethodTile({
  payee,
  pesos,
  origin,
  ...tile
}: WalletMethodTileProps) {
  const {method, isChosen, onPress} = tile
  const isPossible = !payee || accepts(payee, method.kind)
  if (!isPossible || (pesos === undefined && canWalletPay()))
    return <PaymentMethodTile {...tile} refusal={refusalOf(method, payee)} />
  return <WalletPaymentPanel isChosen={isChosen} onPick={onPress} pesos={pesos} origin={origin} />
})
