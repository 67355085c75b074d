/*
 * Turns a fixed table of offers into promotion records. Each call maps the whole table again with
 * the time it is given, so the dates move along with the caller's clock while ids and texts stay
 * the same. The `use` of an offer decides the shape of its record: a link yields a button and no
 * products, groups of SKUs yield products and no button.
 */
import {day, dateTime} from '../server/dates'
import {appLink, picture, poster} from '../server/links'
import {groupsOf} from '../store/goods'
import type {Promotion} from './records'

/** `use` is a list of groups of SKUs for promotions that are used in a store, or the path of a link for all others. */
type Offer = [icon: string, type: string, title: string, text: string, business: string, use: `/${string}` | string[][]]

/**
 * The position sets the id: the first offer becomes 201 and PROMO201, the last one 204. An offer
 * inserted in between would shift the ids of those after it.
 */
const offers: Offer[] = [
  [
    'hamburger',
    'PROMOCION_003',
    'Combo burger $3.990',
    'Hamburguesa, papas y bebida',
    'TINDRA',
    groupsOf(['Combo hamburguesa clásica']),
  ],
  ['fuel', 'PROMOCION_001', 'Invita a un amigo', '$50 menos por litro para los dos', 'ORVELCOMBUSTIBLE', '/comparte'],
  [
    'zap',
    'PROMOCION_002',
    'Electricidad a menor precio',
    'Con la suscripción mensual de Ambrel',
    'AMBREL',
    '/landingambrel',
  ],
  [
    'croissant',
    'PROMOCION_007',
    'Desayuno Tindra',
    'Café y medialuna por $2.490',
    'TINDRA',
    groupsOf(['Café latte', 'Capuchino'], ['Medialuna']),
  ],
]

/**
 * Joins the first ten characters of `dateTime` to a fixed time, so the hour of the call has no
 * effect on the time shown.
 */
const onDay = (at: number, time: string) => `${dateTime(at).slice(0, 10)} ${time}`

/** Returns the promotions, which are the same for all users and never expire. */
export const promotions = (now: number): Promotion[] =>
  offers.map(([icon, type, title, text, business, use], index) => ({
    IdPromocion: 201 + index,
    codigoPromocion: `PROMO${201 + index}`,
    CodigoImagen: poster('tall', icon, title, text),
    CodigoImagenGrande: picture(icon),
    CodigoTipoPromocion: type,
    FechaCreacion: onDay(now - 5 * day, '00:00:00'),
    FechaExpiracion: onDay(now + 30 * day, '23:59:00'),
    DescripcionPromocion: text,
    DescripcionPromocionLarga: `${text}. Válido pagando con app Orvel, hasta agotar stock.`,
    TituloPromocion: title,
    codigoEmpresa_validacion: [business],
    codigoCliente_validacion: ['DRAVIPERSONAS'],
    ...(typeof use === 'string' && {
      BotonCallToAction: {accion: 'deeplink', textoBoton: 'Ver más', mostrar: '1', url: appLink(use)},
    }),
    MostrarEnHome: '1',
    productos: typeof use === 'string' ? [] : use,
  }))
