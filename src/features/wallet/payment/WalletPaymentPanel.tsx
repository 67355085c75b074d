import {lazy, Suspense, type ReactNode} from 'react'
import type {BalanceTileProps} from '../funding/balancePanel/WalletBalanceTile'

/** Without it the plain tile stays, which can pay as well. */
const Tile = lazy(() =>
  import('../funding/balancePanel/WalletBalanceTile').then(
    ({WalletBalanceTile}) => ({default: WalletBalanceTile}),
    () => ({default: ({until}: PanelProps) => until}),
  ),
)

type PanelProps = BalanceTileProps & {
  /** Stands there while the panel is on its way. */
  until: ReactNode
}

/** The wallet among the ways to pay of a checkout: with its balance, and the ways to fill it. */
export const WalletPaymentPanel = (props: PanelProps) => (
  <Suspense fallback={props.until}>
    <Tile {...props} />
  </Suspense>
)
