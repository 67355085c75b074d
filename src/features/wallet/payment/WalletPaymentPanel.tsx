import {lazy, Suspense, type ReactNode} from 'react'
import type {BalanceTileProps} from '../funding/balancePanel/WalletBalanceTile'

/** If the code can't be loaded, the simple tile `until` stays, with which the user can pay as well. */
const Tile = lazy(() =>
  import('../funding/balancePanel/WalletBalanceTile').then(
    ({WalletBalanceTile}) => ({default: WalletBalanceTile}),
    () => ({default: ({until}: PanelProps) => until}),
  ),
)

type PanelProps = BalanceTileProps & {
  /** Shown while the panel is loading. */
  until: ReactNode
}

/** The wallet among the payment methods of a checkout, with its balance and the ways to top it up. */
export const WalletPaymentPanel = (props: PanelProps) => (
  <Suspense fallback={props.until}>
    <Tile {...props} />
  </Suspense>
)
