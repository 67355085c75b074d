import type {WalletMovement} from '../walletData'

export const isByCard = ({transaccionOrigen}: WalletMovement) => transaccionOrigen === 'MASTERCARD'

/** A shop gives money back, but has not yet done so. */
export const isRefundInProcess = (movement: WalletMovement) =>
  isByCard(movement) && movement.transaccionTipo === 'ABONOS' && movement.cierreEstado === ''

/** A purchase that was annulled, or a refund that never came. */
const isRefusedByCard = (movement: WalletMovement) => isByCard(movement) && movement.cierreEstado === 'NOK'

/** The store has taken back what it did. */
export const isReversed = ({cierreEstadoDescripcion}: WalletMovement) => cierreEstadoDescripcion === 'REVERSA_FORZADA'

/** Its money has stayed where it was. */
export const isVoid = (movement: WalletMovement) => isRefusedByCard(movement) || isReversed(movement)

export const isStoreCash = ({transaccionSubTipo}: WalletMovement) =>
  transaccionSubTipo === 'RETIRO_COMERCIO' || transaccionSubTipo === 'ABONO_COMERCIO'

export type MovementLook = 'pending' | 'failed' | 'incoming' | 'outgoing' | 'unclear'

/** Whether the back end has left out what would tell where the money has gone. */
const isUnclear = (movement: WalletMovement) =>
  (movement.transaccionTipo === undefined && movement.signoMovimiento !== 'CREDITO') ||
  (isByCard(movement) && movement.cierreEstado === undefined)

export function lookOf(movement: WalletMovement): MovementLook {
  const {transaccionTipo, transaccionSubTipo = '', signoMovimiento} = movement
  if (isUnclear(movement)) return 'unclear'
  if (isRefundInProcess(movement)) return 'pending'
  if (isRefusedByCard(movement) || (isStoreCash(movement) && isReversed(movement))) return 'failed'
  const isTransfer = transaccionTipo === 'TRANSFERENCIASINTERNAS' && ['COBRO', 'PAGO'].includes(transaccionSubTipo)
  const isIncoming =
    transaccionTipo === 'ABONOS' ||
    // What the store's account loses, the person's gains.
    transaccionSubTipo === 'RETIRO_COMERCIO' ||
    (signoMovimiento === 'CREDITO' && (isTransfer || transaccionSubTipo === 'COBROQR' || !transaccionTipo))
  return isIncoming ? 'incoming' : 'outgoing'
}

/** Which page tells of a movement; a card has views of its own, and none for what it does not know. */
export function detailOf(movement: WalletMovement): 'card' | 'storeCash' | 'cardTopUp' | 'receipt' {
  if (isByCard(movement)) return 'card'
  if (isStoreCash(movement)) return 'storeCash'
  return movement.transaccionTipo === 'ABONOS' && movement.signoMovimiento === 'DEBITO' ? 'cardTopUp' : 'receipt'
}
