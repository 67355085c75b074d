import type {WalletMovement} from '../walletData'

/**
 * Returns whether a movement was made by card. If the origin is missing, its kind decides: only card purchases and
 * their refunds are authorised.
 */
const isByCard = ({transaccionOrigen, transaccionSubTipo = ''}: WalletMovement) =>
  transaccionOrigen === undefined ? transaccionSubTipo.endsWith('AUTORIZACION') : transaccionOrigen === 'MASTERCARD'

/** Returns whether the shop has announced a refund, but not paid it yet. */
export const isRefundInProcess = (movement: WalletMovement) =>
  isByCard(movement) && movement.transaccionTipo === 'ABONOS' && movement.cierreEstado === ''

/** Returns whether a card purchase was cancelled, or a refund refused. */
const isRefusedByCard = (movement: WalletMovement) => isByCard(movement) && movement.cierreEstado === 'NOK'

/** Returns whether the store has reversed the operation. */
export const isReversed = ({cierreEstadoDescripcion}: WalletMovement) => cierreEstadoDescripcion === 'REVERSA_FORZADA'

/** Returns whether no money has moved. */
export const isVoid = (movement: WalletMovement) => isRefusedByCard(movement) || isReversed(movement)

const isStoreCash = ({transaccionSubTipo}: WalletMovement) =>
  transaccionSubTipo === 'RETIRO_COMERCIO' || transaccionSubTipo === 'ABONO_COMERCIO'

export type MovementLook = 'pending' | 'failed' | 'incoming' | 'outgoing' | 'unclear'

/** Returns whether a movement is between two users of the wallet. For these only the sign tells who has paid. */
const isBetweenUsers = ({transaccionTipo, transaccionSubTipo = ''}: WalletMovement) =>
  transaccionSubTipo === 'COBROQR' ||
  (transaccionTipo === 'TRANSFERENCIASINTERNAS' && ['COBRO', 'PAGO', ''].includes(transaccionSubTipo))

/** Returns whether the keys that tell the direction of the money are missing. */
const isUnclear = (movement: WalletMovement) =>
  (movement.transaccionTipo === undefined && movement.signoMovimiento !== 'CREDITO') ||
  (isBetweenUsers(movement) && !movement.signoMovimiento) ||
  (isByCard(movement) && movement.cierreEstado === undefined)

export function lookOf(movement: WalletMovement): MovementLook {
  const {transaccionTipo, transaccionSubTipo, signoMovimiento} = movement
  if (isUnclear(movement)) return 'unclear'
  if (isRefundInProcess(movement)) return 'pending'
  if (isRefusedByCard(movement) || (isStoreCash(movement) && isReversed(movement))) return 'failed'
  const isIncoming =
    transaccionTipo === 'ABONOS' ||
    // A withdrawal from the store's account is a deposit for the user.
    transaccionSubTipo === 'RETIRO_COMERCIO' ||
    (signoMovimiento === 'CREDITO' && (isBetweenUsers(movement) || !transaccionTipo))
  return isIncoming ? 'incoming' : 'outgoing'
}

/** Returns the kind of page that shows a movement. */
export function detailOf(movement: WalletMovement): 'card' | 'storeCash' | 'cardTopUp' | 'receipt' {
  if (isByCard(movement)) return 'card'
  if (isStoreCash(movement)) return 'storeCash'
  return movement.transaccionTipo === 'ABONOS' && movement.signoMovimiento === 'DEBITO' ? 'cardTopUp' : 'receipt'
}
