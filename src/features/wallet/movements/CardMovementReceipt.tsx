import {OrvelButton} from '../../../design/OrvelButton'
import {formatDateAndTime} from '../../../values/dates'
import {withThousandsDots} from '../../../values/thousands'
import type {WalletMovement} from '../walletData'
import {isByCard} from './movementKinds'
import {paleAmber} from './MovementRow'
import {DetailRow, ReceiptNotice, ReceiptPage} from './receiptParts'

type CardView = {
  picture: string
  title: string
  /** Its comment is shown on this ground. */
  notice?: {icon: string; ground: string}
  /** The money goes back to the card. */
  isRefund?: boolean
}

const success = 'lib/assets/state_success.png'
const pending = {icon: 'movement_notice_pending.svg', ground: paleAmber}
const annulled = {icon: 'alert_circle_red.svg', ground: '#FFF1F1'}

const approved: CardView = {picture: success, title: 'Compra realizada'}
const unconfirmed: CardView = {...approved, notice: pending}
const annulment: CardView = {picture: 'state_rejected.svg', title: 'Compra anulada', notice: annulled}

const views: Record<string, CardView | undefined> = {
  RETIROS_AUTORIZACION_OK: approved,
  RETIROS_PREAUTORIZACION_OK: approved,
  RETIROS_AUTORIZACION_: unconfirmed,
  RETIROS_PREAUTORIZACION_: unconfirmed,
  RETIROS_AUTORIZACION_NOK: annulment,
  RETIROS_PREAUTORIZACION_NOK: annulment,
  ABONOS_AUTORIZACION_OK: {picture: 'state_incoming.svg', title: 'Devolución de comercio', isRefund: true},
  ABONOS_AUTORIZACION_: {
    picture: 'movement_refund_pending.svg',
    title: 'Devolución en proceso',
    notice: pending,
    isRefund: true,
  },
}

/** Nothing for a movement that was not made with the card, or of a kind that has no view of its own. */
export const cardViewOf = (movement: WalletMovement) =>
  isByCard(movement)
    ? views[`${movement.transaccionTipo}_${movement.transaccionSubTipo}_${movement.cierreEstado}`]
    : undefined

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
      <DetailRow label="Método pago" value={card} more={[`**** **** **** ${number.slice(-5)}`]} />
      <DetailRow label="Tipo" value={glosa.tipoMovimiento} />
      {place === 'Internacional' && <InternationalAmountRows movement={movement} />}
      <DetailRow label="Nº transacción/cod. autorización" value={movement.transaccionCodigoAutorizacion} />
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
      <DetailRow label="Monto Original" value={`${moneda}$ ${formatAmountWithDecimals(amount)}`} />
      <DetailRow label="Tipo Cambio" value={`$ ${formatAmountWithDecimals(rate)}`} />
    </>
  )
}

/** "1234.5" as "1.234,50". */
export function formatAmountWithDecimals(text: string): string {
  const amount = text.trim() ? Number(text) : NaN
  if (Number.isNaN(amount)) return '0'
  const [whole, decimals] = amount.toFixed(2).split('.')
  return `${withThousandsDots(Number(whole))},${decimals}`
}
