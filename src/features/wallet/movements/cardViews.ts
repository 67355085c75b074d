import {warningGround, errorGround} from '@/design/palette'
import type {AnyText} from '@/values/records'
import {hundredths} from '@/values/thousands'
import type {WalletMovement} from '../walletData'

export type CardView = {
  picture: string
  title: AnyText
  /** Icon and background of the notice with the bank's comment. */
  notice?: {icon: string; ground: string}
  /** The money goes back to the card. */
  isRefund?: boolean
}

const success = 'lib/assets/state_success.png'
const pending = {icon: 'movement_notice_pending.svg', ground: warningGround}
const annulled = {icon: 'alert_circle_red.svg', ground: errorGround}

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

/**
 * Returns how a card movement is shown. An unknown kind gets the bank's title, because any other one could claim that
 * money has moved.
 */
export function cardViewOf({transaccionTipo, transaccionSubTipo, cierreEstado, glosa}: WalletMovement): CardView {
  return (
    views[`${transaccionTipo}_${transaccionSubTipo}_${cierreEstado}`] ?? {
      picture: cierreEstado === 'NOK' ? 'state_rejected.svg' : 'time_quarter.svg',
      title: glosa.titulo,
      isRefund: transaccionTipo === 'ABONOS',
    }
  )
}

/** Formats "1234.5" as "1.234,50". */
export function formatAmountWithDecimals(text: string): string {
  const amount = text.trim() ? Number(text) : NaN
  return Number.isNaN(amount) ? '0' : hundredths(amount)
}
