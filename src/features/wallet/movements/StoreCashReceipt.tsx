import {errorGround} from '@/design/palette'
import {OrvelButton} from '@/design/OrvelButton'
import {formatDateAndTime} from '@/values/dates'
import type {WalletMovement} from '../walletData'
import {returnToWalletHome} from '../WalletStore'
import {isReversed} from './movementKinds'
import {DetailRow} from '@/design/purchases/DetailRow'
import {ReceiptNotice, ReceiptPage} from './receiptParts'

/** The receipt of a cash deposit or withdrawal at a store. */
export function StoreCashReceipt({movement}: {movement: WalletMovement}) {
  const {glosa, transaccionSubTipo, signoMovimiento: sign} = movement
  // A withdrawal from the store's account is a deposit for the user.
  const isTopUp = transaccionSubTipo === 'RETIRO_COMERCIO'
  const isVoid = isReversed(movement)
  const kind = isTopUp ? 'Abono' : 'Retiro'
  const store = sign === 'CREDITO' ? glosa.desdeTitulo : sign === 'DEBITO' ? glosa.haciaTitulo : glosa.subTitulo
  return (
    <ReceiptPage
      title="Comprobante"
      picture={isVoid ? 'error_icon.svg' : 'state_success.svg'}
      headline={`${kind} ${isVoid ? 'anulado' : 'realizado'}`}
      movement={movement}
      isVoid={isVoid}
      texture="voucher_texture.svg"
      buttons={<OrvelButton label="Entendido" wide onPressed={returnToWalletHome} />}
    >
      {isVoid && (
        <ReceiptNotice
          icon="alert_circle_red.svg"
          ground={errorGround}
          text={`Tu ${kind.toLowerCase()} en efectivo fue anulado por el comercio.`}
        />
      )}
      <DetailRow label="Local" value={store} more={[isTopUp ? glosa.desdeSubTitulo : glosa.haciaSubTitulo]} />
      <DetailRow label="Tipo" value={glosa.tipoMovimiento} />
      <DetailRow label="N° transacción" value={movement.transaccionCodigoAutorizacion ?? '—'} />
      <DetailRow label="Fecha" value={formatDateAndTime(movement.transaccionFechaDatetime)} />
    </ReceiptPage>
  )
}
