import {useEffect} from 'react'
import {closeRoute} from '@/design/navigation'
import {walletLogScreenView} from '@/platform/analytics'
import {CardTopUpSuccessPage} from '../funding/cards/CardTopUpSuccessPage'
import type {WalletMovement} from '../walletData'
import {returnToWalletHome} from '../WalletStore'
import {CardMovementReceipt} from './CardMovementReceipt'
import {cardViewOf} from './cardViews'
import {detailOf} from './movementKinds'
import {MovementReceipt} from './MovementReceipt'
import {StoreCashReceipt} from './StoreCashReceipt'

type Params = {route: {params: {movement: WalletMovement; isFromList?: boolean; isReceipt?: boolean}}}

export function MovementDetailScreen({route: {params}}: Params) {
  const {movement, isFromList = false, isReceipt = false} = params
  const detail = detailOf(movement)
  useEffect(() => {
    if (detail === 'card') walletLogScreenView(245, '/oPayMov_detalle', 'Orvel Pay Movimientos - Detalle')
  }, [detail])
  if (detail === 'card') {
    const leave = isFromList ? closeRoute : returnToWalletHome
    return <CardMovementReceipt movement={movement} view={cardViewOf(movement)} onDone={leave} />
  }
  if (detail === 'storeCash') return <StoreCashReceipt movement={movement} />
  if (detail === 'cardTopUp' && !isReceipt) {
    return <CardTopUpSuccessPage movement={movement} isFromList={isFromList} onLeave={returnToWalletHome} />
  }
  const goBack = isFromList ? closeRoute : undefined
  // "Volver al inicio" returns to the list, but from the receipt of a new transaction it opens the wallet's home.
  return <MovementReceipt movement={movement} onBack={goBack} onHome={isReceipt ? undefined : goBack} />
}
