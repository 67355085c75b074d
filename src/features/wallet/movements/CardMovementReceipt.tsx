import {OrvelButton} from '@/design/OrvelButton'
import {formatDateAndTime} from '@/values/dates'
import {rendered} from '@/values/records'
import type {WalletMovement} from '../walletData'
import {formatAmountWithDecimals, type CardView} from './cardViews'
import {DetailRow} from '@/design/purchases/DetailRow'
import {ReceiptNotice, ReceiptPage} from './receiptParts'

type Props = {movement: WalletMovement; view: CardView; onDone: () => unknown}

export function CardMovementReceipt({movement, view: {picture, title, notice, isRefund}, onDone}: Props) {
  const {glosa, transaccionFechaDatetimeConfirmada: confirmedAt} = movement
  const from = [glosa.desdeTitulo, glosa.desdeSubTitulo] as const
  const to = [glosa.haciaTitulo, glosa.haciaSubTitulo] as const
  const [[shop, place], [card, number]] = isRefund ? [from, to] : [to, from]
  return (
    <ReceiptPage
      title="Detalle de movimiento"
      picture={picture}
      headline={title}
      movement={movement}
      buttons={<OrvelButton label="Entendido" wide onPressed={onDone} />}
    >
      {notice && <ReceiptNotice {...notice} text={glosa.comentario} />}
      <DetailRow label="Comercio" value={shop} more={[place]} />
      <DetailRow label="Método pago" value={card} more={[number && `**** **** **** ${number.slice(-5)}`]} />
      <DetailRow label="Tipo" value={glosa.tipoMovimiento} />
      {place === 'Internacional' && <InternationalAmountRows movement={movement} />}
      <DetailRow label="Nº transacción/cod. autorización" value={movement.transaccionCodigoAutorizacion ?? '—'} />
      <DetailRow label="Fecha autorización" value={formatDateAndTime(movement.transaccionFechaDatetime)} />
      {!notice && confirmedAt && <DetailRow label="Fecha confirmación" value={formatDateAndTime(confirmedAt)} />}
    </ReceiptPage>
  )
}

function InternationalAmountRows({movement}: {movement: WalletMovement}) {
  const {moneda, transaccionMontoOriginal: amount, transaccionTipoCambio: rate} = movement
  return (
    <>
      <DetailRow label="Moneda Original" value={moneda} />
      <DetailRow
        label="Monto Original"
        value={amount ? `${rendered(moneda)}$ ${formatAmountWithDecimals(amount)}` : '—'}
      />
      <DetailRow label="Tipo Cambio" value={rate ? `$ ${formatAmountWithDecimals(rate)}` : '—'} />
    </>
  )
}
