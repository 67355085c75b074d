import {text} from '@/values/records'
import {giveCoupon, welcomeCoffee} from '../loyalty/coupons'
import {accepted} from '../server/answers'
import type {Feature, UserCall} from '../server/feature'
import {poster} from '../server/links'
import type {User} from '../server/users'
import type {Station} from './stations'

declare module '../server/users' {
  interface User {
    /** Refuellings for which a coupon was offered, by the id of the enrolment. */
    giftRefuellings: Map<string, string>
    /** Refuellings whose coupon the customer has taken. */
    takenGifts: Set<string>
  }
}

/** Offers the coupon that a customer can take while the tank fills. */
export const gift: Feature = {
  user: {'POST orchestration numeralescupon': give},
  newUser: () => ({giftRefuellings: new Map(), takenGifts: new Set()}),
}

export function offerGift({id, hasShop}: Station, user: User, eventId: string, refuelling: string) {
  user.giftRefuellings.set(eventId, refuelling)
  return {
    caso: user.takenGifts.has(refuelling) ? 3 : 2,
    imagen_url: poster('wide', welcomeCoffee.icon, welcomeCoffee.title, welcomeCoffee.text),
    tipo_venta: 1,
    modal: {
      cod_tienda: hasShop ? `T${id}` : '',
      modal_pago_texto: 'Tienes un café de regalo esperándote en Tindra. ¿Lo quieres ahora?',
    },
  }
}

function give({user, read, now}: UserCall) {
  const refuelling = user.giftRefuellings.get(read({evento_id: text}).evento_id)
  if (!refuelling) return {...accepted({user_message_app: 'Este cupón ya no está disponible'}), statusCode: '404'}
  if (!user.takenGifts.has(refuelling)) giveCoupon(user, welcomeCoffee, now())
  user.takenGifts.add(refuelling)
  return accepted({user_message_app: '¡Cupón guardado!'})
}
