/*
 * Adapts a movement of points to the common history row and, on a press, reports the view before
 * it opens the voucher.
 */
import {openRoute} from '@/design/navigation'
import {logReceiptView} from './events'
import type {PointsMovement} from './historyApi'
import {HistoryRow} from './HistoryRow'
import {SignedPoints} from './SignedPoints'

export function PointsMovementTile({movement}: {movement: PointsMovement}) {
  const {iconoMovimiento, tituloMovimiento, subtituloMovimiento, fechaTxDatetime, montoTotal} = movement
  const open = () => {
    logReceiptView('Puntos', movement.codigoEmpresa)
    // The whole movement travels with the route, so the voucher can be drawn without another
    // request.
    openRoute('/voucher_points', {movement})
  }
  return (
    <HistoryRow
      code={iconoMovimiento}
      title={tituloMovimiento}
      place={subtituloMovimiento}
      at={fechaTxDatetime}
      onPress={open}
      amount={<SignedPoints points={montoTotal} origin={iconoMovimiento} />}
    />
  )
}
