import {useEffect} from 'react'
import {closeRoute} from '../../../design/navigation'
import {walletLogScreenView} from '../../../platform/analytics'
import type {WalletMovement} from '../walletData'
import {returnToWalletHome} from '../WalletStore'
import {CardMovementReceipt} from './CardMovementReceipt'
import {cardViewOf} from './cardViews'
import {isByCard, isStoreCash} from './movementKinds'
import {MovementReceipt} from './MovementReceipt'
import {StoreCashReceipt} from './StoreCashReceipt'

type Params = {route: {params: {movement: WalletMovement; isFromList?: boolean}}}

export function MovementDetailScreen({route: {params}}: Params) {
  const {movement, isFromList = false} = params
  const isCard = isByCard(movement)
  useEffect(() => {
    if (isCard) walletLogScreenView(245, '/oPayMov_detalle', 'Orvel Pay Movimientos - Detalle')
  }, [isCard])
  const cardView = cardViewOf(movement)
  if (cardView) {
    return (
      <CardMovementReceipt movement={movement} view={cardView} onDone={isFromList ? closeRoute : returnToWalletHome} />
    )
  }
  if (!isCard && isStoreCash(movement)) return <StoreCashReceipt movement={movement} />
  return <MovementReceipt movement={movement} onLeave={isFromList ? closeRoute : undefined} />
}
