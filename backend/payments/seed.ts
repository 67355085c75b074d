/*
 * Builds the purchase histories and point movements that sample users start with, all dated
 * relative to the `now` that is passed in. Three builders fill in what purchases of one kind
 * share, and the exported functions supply places, times, quantities and points. Points are
 * written by hand and not calculated from the lines, so a changed price or quantity needs a look
 * at them too.
 */
import {momentsBefore} from '../server/dates'
import type {PointsMovement, Purchase} from './purchases'

/**
 * Default card of all three builders, for Bruno's purchases as well as Ana's.
 */
const credit = {name: 'Crédito', digits: '6623'}

/**
 * Leaves out the fields that the builders set themselves, and brings `card` back as optional
 * because they have a default for it.
 */
type Sale = Omit<Purchase, 'lines' | 'codigoEmpresa' | 'tipoOrigen' | 'card'> & {card?: Purchase['card']}

/**
 * `litres` is taken out of the argument so that it ends up only as the quantity of the line. The
 * rest is spread last, so a `card` in the sale replaces the default. The price is per litre: 20.4
 * litres come to 26479.2 pesos, and nothing is rounded here.
 */
const fuel = ({litres, ...sale}: Sale & {litres: number}): Purchase => ({
  codigoEmpresa: 'ORVELCOMBUSTIBLE',
  tipoOrigen: 'COMBUSTIBLE_ASISTIDO',
  lines: [{code: '95', name: 'Gasolina 95', group: 'COMBUSTIBLE', unit: 'L', quantity: litres, price: 1298}],
  card: credit,
  ...sale,
})

/**
 * The keys are the names that callers of `store` use in `items`; a changed price applies to every
 * seeded purchase of that product.
 */
const products = {
  latte: {code: '2001', name: 'Latte grande', group: 'CAFE', price: 2990},
  croissant: {code: '2014', name: 'Medialuna', group: 'PANADERIA', price: 1190},
  sandwich: {code: '2103', name: 'Sándwich de ave con pimentón', group: 'SANDWICH', price: 3490},
  water: {code: '2250', name: 'Agua sin gas 500 cc', group: 'BEBIDAS', price: 1100},
}

/**
 * Makes one line for each entry of `items`, in the order written. One latte and two croissants
 * give 2990 + 2 × 1190 = 5370 pesos. The cast is needed because `Object.entries` types its keys as
 * plain strings.
 */
const store = ({items, ...sale}: Sale & {items: Partial<Record<keyof typeof products, number>>}): Purchase => ({
  codigoEmpresa: 'TINDRA',
  tipoOrigen: 'TINDRA',
  lines: Object.entries(items).map(([name, quantity]) => ({
    ...products[name as keyof typeof products],
    unit: 'UN',
    quantity,
  })),
  card: credit,
  ...sale,
})

/**
 * Works like `fuel`, with the price per kWh: 21.4 kWh come to 6206 pesos.
 */
const charge = ({kWh, ...sale}: Sale & {kWh: number}): Purchase => ({
  codigoEmpresa: 'AMBREL',
  tipoOrigen: 'EDS',
  lines: [{code: 'EV50', name: 'Carga rápida', group: 'ELECTROMOVILIDAD', unit: 'kWh', quantity: kWh, price: 290}],
  card: credit,
  ...sale,
})

export function purchasesOfAna(now: number): Purchase[] {
  const at = momentsBefore(now)
  // Ten rounds of two purchases, made into one flat list of 20. The ids run from 10 to 19, which
  // keeps them apart from the handwritten 1 and 2 below, and the first argument of `at` runs from
  // 2 to 11, after the 0 and 1 used there.
  const earlier = Array.from({length: 10}, (_, index) => [
    store({
      codigoTx: `ana-tindra-${index + 10}`,
      place: 'Tindra Vitacura',
      at: at(index + 2, 0.7),
      items: {latte: 1, sandwich: 1 + (index % 2)},
      points: 64,
    }),
    fuel({
      codigoTx: `ana-combustible-${index + 10}`,
      place: 'Orvel Av. Vitacura 4380',
      at: at(index + 2, 0.3),
      litres: 28 + index,
      points: 360,
    }),
  ]).flat()
  // Six handwritten purchases come first, so Ana has 26 in total. They show the optional fields: a
  // tip, a coupon, and carbon both paid and unpaid.
  return [
    store({
      codigoTx: 'ana-tindra-1',
      place: 'Tindra Providencia',
      at: at(0, 0.9),
      items: {latte: 1, croissant: 2},
      points: 53,
    }),
    fuel({
      codigoTx: 'ana-combustible-1',
      place: 'Orvel Av. Providencia 1234',
      at: at(0, 0.7),
      litres: 20.4,
      points: 264,
      tip: 1000,
      carbon: {kg: 47.4, paid: 120},
      coupons: [{id: 'CB-2041', name: 'Cupón $1.000 en combustible', value: 1000}],
    }),
    charge({
      codigoTx: 'ana-ambrel-1',
      place: 'Ambrel Costanera',
      at: at(0, 0.5),
      kWh: 21.4,
      points: 0,
      carbon: {kg: 4.28, paid: 0},
    }),
    fuel({
      codigoTx: 'ana-combustible-2',
      place: 'Orvel Ruta 68 km 22',
      at: at(1, 0.8),
      litres: 32.75,
      points: 425,
      carbon: {kg: 76.1, paid: 0},
    }),
    store({codigoTx: 'ana-tindra-2', place: 'Tindra Ruta 68', at: at(1, 0.79), items: {water: 2}, points: 22}),
    charge({codigoTx: 'ana-ambrel-2', place: 'Ambrel Kennedy 5601', at: at(1, 0.4), kWh: 33, points: 0}),
    ...earlier,
  ]
}

/**
 * A short history of two purchases, without any of the optional fields.
 */
export function purchasesOfBruno(now: number): Purchase[] {
  const at = momentsBefore(now)
  return [
    store({codigoTx: 'bruno-tindra-1', place: 'Tindra Ñuñoa', at: at(0, 0.6), items: {sandwich: 1}, points: 34}),
    fuel({codigoTx: 'bruno-combustible-1', place: 'Orvel Irarrázaval 901', at: at(0, 0.4), litres: 18, points: 233}),
  ]
}

/**
 * Point changes that don't come from a purchase. Gains are positive, while exchanges and expiry
 * are negative, so these three add up to -1350. No user is passed in, so the ids are the same for
 * whoever gets them.
 */
export function otherMovements(now: number): PointsMovement[] {
  const at = momentsBefore(now)
  return [
    {
      id: 'MIS-118',
      icon: 'Mision',
      title: 'Misión completada',
      subtitle: 'Carga tres veces en el mes',
      detail: 'Completaste una misión y ganaste estos puntos.',
      points: 300,
      at: at(0, 0.8),
    },
    {
      id: 'CAT-771',
      icon: 'Catalogo',
      title: 'Canje en catálogo',
      subtitle: 'Botella térmica',
      detail: 'Canjeaste un producto del catálogo Brio.',
      points: -1500,
      at: at(0, 0.4),
    },
    {
      id: 'VEN-12',
      icon: 'Vencimiento',
      title: 'Puntos vencidos',
      subtitle: 'Puntos sin uso por un año',
      detail: 'Tus puntos vencen un año después de que los ganas.',
      points: -150,
      at: at(1, 0.5),
    },
  ]
}
