import type {Road} from '@/session/payments/road'
import {
  confirmZumbraPayment,
  defineZumbraPayment,
  type ZumbraOrder,
  type ZumbraReceipt,
  type ZumbraRefusal,
} from './zumbraApi'

export const nameOfZumbraSale = (id: number | '') => `zumbra:${id}`

/** A sale at a till of the earlier app. Asked for, it may still tell of the former try. */
export const zumbraRoad: Road<ZumbraOrder, ZumbraReceipt, ZumbraRefusal> = {
  idOf: 'thing',
  isOnce: true,
  seconds: 120,
  every: 500,
  post: order => defineZumbraPayment(order),
  ask: ({order}) => confirmZumbraPayment(order.CodigoTrx),
}
