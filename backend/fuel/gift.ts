import {text} from '../../src/values/records'
import {giveCoupon, welcomeCoffee} from '../loyalty/coupons'
import {accepted} from '../server/answers'
import type {Feature, UserCall} from '../server/feature'
import {poster} from '../server/links'
import type {User} from '../server/users'
import type {Station} from './stations'

declare module '../server/users' {
  interface User {
    /** Loads whose gift coupon has been caught, by the id of the enrolment. */
    caughtGifts: Set<string>
  }
}

/** The coupon that a customer may catch while the tank fills. */
export const gift: Feature = {
  user: {'POST orchestration numeralescupon': give},
  newUser: () => ({caughtGifts: new Set()}),
}

export const giftState = ({id, hasShop}: Station, user: User, eventId: string) => ({
  caso: user.caughtGifts.has(eventId) ? 3 : 2,
  imagen_url: poster('wide', welcomeCoffee.icon, welcomeCoffee.title, welcomeCoffee.text),
  tipo_venta: 1,
  modal: {
    cod_tienda: hasShop ? `T${id}` : '',
    modal_pago_texto: 'Tienes un café de regalo esperándote en Tindra. ¿Lo quieres ahora?',
  },
})

function give({user, read, now}: UserCall) {
  const {evento_id: event} = read({evento_id: text})
  if (!event) return {...accepted({user_message_app: 'Este cupón ya no está disponible'}), statusCode: '404'}
  if (!user.caughtGifts.has(event)) giveCoupon(user, welcomeCoffee, now())
  user.caughtGifts.add(event)
  return accepted({user_message_app: '¡Cupón guardado!'})
}
