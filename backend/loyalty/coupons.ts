import {day, dateTime} from '../server/dates'
import {picture} from '../server/links'
import type {Coupon} from './records'

interface Offer {
  id: number
  icon: string
  type: string
  title: string
  text: string
  pesos: number
  left?: number
  validDays: number
  business: 'TINDRA' | 'ORVELCOMBUSTIBLE'
}

const offers: Offer[] = [
  {
    id: 101,
    icon: 'coffee',
    type: 'CUPON_001',
    title: 'Café de regalo',
    text: 'Un café mediano en Tindra',
    pesos: 1990,
    validDays: 5,
    business: 'TINDRA',
  },
  {
    id: 102,
    icon: 'fuel',
    type: 'CUPON_010',
    title: '$20 menos por litro',
    text: 'En tu próxima carga de combustible',
    pesos: 800,
    validDays: 21,
    business: 'ORVELCOMBUSTIBLE',
  },
  {
    id: 103,
    icon: 'gift',
    type: 'CUPON_GIF',
    title: 'Gift card Tindra',
    text: 'Úsala en una o más compras',
    pesos: 20000,
    left: 12500,
    validDays: 90,
    business: 'TINDRA',
  },
  {
    id: 104,
    icon: 'sandwich',
    type: 'CUPON_002',
    title: '2x1 en hotdogs',
    text: 'Lleva dos y paga uno',
    pesos: 2490,
    validDays: -3,
    business: 'TINDRA',
  },
]

export const couponsOfAna = (now: number): Coupon[] =>
  offers.map(({id, icon, type, title, text, pesos, left = pesos, validDays, business}) => ({
    IdCupon: id,
    cuponId: `CUP${id}`,
    FechaExpiracion: dateTime(now + validDays * day),
    SaldoCupon: left,
    CodigoImagen: picture(icon),
    CodigoImagenGrande: picture(icon),
    CodigoTipoCupon: type,
    DescripcionCupon: text,
    DescripcionTipoCupon: title,
    DescripcionCuponLarga: `${text}. Muestra el código al pagar. No acumulable con otras promociones.`,
    ValorInicialCupon: pesos,
    FechaCreacion: dateTime(now - 10 * day),
    Estado: 'DISPONIBLE',
    CodigoQrCupon: `ORVEL-CUPON-${id}`,
    codigoEmpresa_validacion: [business],
    TituloCupon: title,
    SaldoInicial: pesos,
  }))
