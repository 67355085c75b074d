import type {WalletMovement} from '../walletData'

/** Only purchases by card are authorised, and their refunds: their kind tells them when the origin is missing. */
const isByCard = ({transaccionOrigen, transaccionSubTipo = ''}: WalletMovement) =>
  transaccionOrigen === undefined ? transaccionSubTipo.endsWith('AUTORIZACION') : transaccionOrigen === 'MASTERCARD'

/** A refund that the shop has announced and not yet paid. */
export const isRefundInProcess = (movement: WalletMovement) =>
  isByCard(movement) && movement.transaccionTipo === 'ABONOS' && movement.cierreEstado === ''

/** A purchase that was cancelled, or a refund that was refused. */
const isRefusedByCard = (movement: WalletMovement) => isByCard(movement) && movement.cierreEstado === 'NOK'

/** The store has reversed the operation. */
export const isReversed = ({cierreEstadoDescripcion}: WalletMovement) => cierreEstadoDescripcion === 'REVERSA_FORZADA'

/** No money has moved. */
export const isVoid = (movement: WalletMovement) => isRefusedByCard(movement) || isReversed(movement)

const isStoreCash = ({transaccionSubTipo}: WalletMovement) =>
  transaccionSubTipo === 'RETIRO_COMERCIO' || transaccionSubTipo === 'ABONO_COMERCIO'

export type MovementLook = 'pending' | 'failed' | 'incoming' | 'outgoing' | 'unclear'

/** Between two users of the wallet only the sign tells who has paid. */
const isBetweenUsers = ({transaccionTipo, transaccionSubTipo = ''}: WalletMovement) =>
  transaccionSubTipo === 'COBROQR' ||
  (transaccionTipo === 'TRANSFERENCIASINTERNAS' && ['COBRO', 'PAGO', ''].includes(transaccionSubTipo))

/** Whether the keys that tell the direction of the money are missing. */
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

/** The page that shows a movement. */
export function detailOf(movement: WalletMovement): 'card' | 'storeCash' | 'cardTopUp' | 'receipt' {
  if (isByCard(movement)) return 'card'
  if (isStoreCash(movement)) return 'storeCash'
  return movement.transaccionTipo === 'ABONOS' && movement.signoMovimiento === 'DEBITO' ? 'cardTopUp' : 'receipt'
}
