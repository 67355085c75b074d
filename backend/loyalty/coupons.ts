/*
 * Describes coupons as short offers and turns them into the records that a user holds.
 * `giveCoupon` numbers the coupon, fills in the keys of the protocol and appends the result to
 * `user.coupons`. It leaves the offer unchanged, so one offer can be given many times.
 * `seedCoupons` uses it to give Ana usable, partly spent, used and expired coupons.
 */
import {day, dateTime} from '../server/dates'
import {picture, poster} from '../server/links'
import type {User} from '../server/users'
import {coffees, groupsOf, snacks} from '../store/goods'
import type {Coupon} from './records'

export interface Offer {
  icon: string
  type: string
  title: string
  text: string
  pesos: number
  /**
   * Pesos that remain on a partly spent coupon. Without it the full `pesos` remain.
   */
  left?: number
  /**
   * Counted from the time of giving. A negative number makes a coupon that has already expired.
   */
  validDays: number
  businesses: ('TINDRA' | 'LUMBA' | 'ORVELCOMBUSTIBLE' | 'FALBO')[]
  /** Groups of products for which Tindra accepts it. */
  goods?: string[][]
  isUsed?: boolean
}

export const welcomeCoffee: Offer = {
  icon: 'coffee',
  type: 'CUPON_001',
  title: 'Café de regalo',
  text: 'Un café de hasta $1.990 en Tindra',
  pesos: 1990,
  validDays: 30,
  businesses: ['TINDRA'],
  goods: groupsOf(coffees),
}

/** Type of coupons with a discount by litre, up to `maxLitres`. */
export const byLitre = 'CUPON_010'
/**
 * A litre coupon is worth the most it can take off: 20 pesos by litre give 20 * 40 = 800.
 */
export const maxLitres = 40

/** Returns a discount by litre, for invited friends and as a prize of the roulette. */
export const litreDiscount = (pesosPerLitre: number): Offer => ({
  icon: 'fuel',
  type: byLitre,
  title: `$${pesosPerLitre} menos por litro`,
  text: 'En tu próxima carga de combustible',
  pesos: pesosPerLitre * maxLitres,
  validDays: 30,
  businesses: ['ORVELCOMBUSTIBLE'],
})

/**
 * The order fixes the ids, which tests refer to: the coffee is 101, the discount by litre 102 and
 * the gift card 103.
 */
const offersOfAna: Offer[] = [
  {...welcomeCoffee, validDays: 5},
  {...litreDiscount(20), validDays: 21},
  {
    icon: 'gift',
    type: 'CUPON_GIF',
    title: 'Gift card Tindra',
    text: 'Para productos de pasillo, en una o más compras',
    pesos: 20000,
    left: 12500,
    validDays: 90,
    businesses: ['TINDRA'],
    goods: groupsOf(snacks),
  },
  {
    icon: 'sandwich',
    type: 'CUPON_002',
    title: '2x1 en hotdogs',
    text: 'Lleva dos y paga uno',
    pesos: 2490,
    validDays: -3,
    businesses: ['TINDRA', 'LUMBA'],
    goods: groupsOf(['Italiano', 'Completo'], ['Italiano', 'Completo']),
  },
  {
    icon: 'croissant',
    type: 'CUPON_003',
    title: 'Medialuna gratis',
    text: 'Con cualquier bebida caliente',
    pesos: 1290,
    validDays: 12,
    businesses: ['TINDRA'],
    goods: groupsOf(['Medialuna'], coffees),
    isUsed: true,
  },
  {
    icon: 'hamburger',
    type: 'CUPON_004',
    title: '$2.000 en Falbo Burger',
    text: 'Al pagar con el código QR de la caja',
    pesos: 2000,
    validDays: 25,
    businesses: ['FALBO'],
  },
]

/**
 * `givenAt` sets only the creation date. The expiry counts from `now` and falls at 23:59 of the
 * last day, whatever the hour of giving.
 */
export function giveCoupon(user: User, {left, isUsed, ...offer}: Offer, now: number, givenAt = now): Coupon {
  // The id comes from the length of the list, so it is unique for one user only, and only as long
  // as no coupon is removed from the list.
  const id = 101 + user.coupons.length
  const coupon: Coupon = {
    IdCupon: id,
    cuponId: `CUP${id}`,
    FechaExpiracion: `${dateTime(now + offer.validDays * day).slice(0, 10)} 23:59:00`,
    SaldoCupon: left ?? offer.pesos,
    CodigoImagen: poster('coupon', offer.icon, offer.title, offer.text),
    CodigoImagenGrande: picture(offer.icon),
    CodigoTipoCupon: offer.type,
    DescripcionCupon: offer.text,
    DescripcionTipoCupon: offer.title,
    DescripcionCuponLarga: 'Úsalo al pagar con la app. No acumulable con otras promociones.',
    ValorInicialCupon: offer.pesos,
    FechaCreacion: dateTime(givenAt),
    Estado: isUsed ? 'AJUSTADO' : 'DISPONIBLE',
    CodigoQrCupon: `ORVEL-CUPON-${id}`,
    codigoEmpresa_validacion: offer.businesses,
    codigoCliente_validacion: ['DRAVIPERSONAS'],
    TituloCupon: offer.title,
    SaldoInicial: offer.pesos,
    productos: offer.goods ?? [],
  }
  user.coupons.push(coupon)
  return coupon
}

export function seedCoupons(ana: User, now: number) {
  // Creation lies ten days before now, or ten days before the expiry if that has passed. With
  // `validDays` -3 it is 13 days ago, so no coupon is created after its own end.
  for (const offer of offersOfAna) giveCoupon(ana, offer, now, now + Math.min(0, offer.validDays) * day - 10 * day)
}
