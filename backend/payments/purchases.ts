/*
 * Keeps the purchases and point movements of users and presents them as a history, a single
 * receipt, a list of electric charges and monthly totals. Amounts aren't stored as totals:
 * `receiptOf` derives them from lines, coupons, tip and compensation, and the other views build on
 * it, so that they agree with each other. Purchases billed to a company are left out of the
 * history and the spending, but not of the charges or the single receipt. Point balances are
 * likewise derived, by counting back from `user.points`.
 */
import {text} from '@/values/records'
import {accepted, result} from '../server/answers'
import {dateTime} from '../server/dates'
import type {Feature, UserCall} from '../server/feature'
import type {User} from '../server/users'
import {otherMovements, purchasesOfAna, purchasesOfBruno} from './seed'

/** A purchase in the user's history. */
export interface Purchase {
  /**
   * Also the key of the user's rating in `ratings`, and the id of the points movement that the
   * purchase causes.
   */
  codigoTx: string
  codigoEmpresa: string
  tipoOrigen: string
  place: string
  /**
   * Milliseconds since 1970. The authorisation number is cut out of this value.
   */
  at: number
  lines: {
    code: string
    name: string
    group: string
    unit: string
    quantity: number
    price: number
    /** Exact pesos of a line whose quantity is rounded. */
    amount?: number
  }[]
  card: {name: string; digits: string}
  /**
   * Points earned by the purchase. With 0 it doesn't appear among the point movements.
   */
  points: number
  /** The user's company pays, so that it does not count as spent. */
  isBilled?: boolean
  /** Miles of the partner's programme. */
  miles?: number
  /**
   * `value` is in pesos and is taken off the total.
   */
  coupons?: {id: string; name: string; value: number}[]
  tip?: number
  /** Kilograms of CO2, and the pesos that the user paid to compensate them. */
  carbon?: {kg: number; paid: number}
  /** Refund of a prepaid refuelling. `kind` 1 is collected with a code, 2 was refunded automatically. */
  change?: {kind: 1 | 2; paid: number; back: number; title: string; text: string; id: string; code: string}
}

/** A movement of points without a purchase. */
export interface PointsMovement {
  id: string
  icon: string
  title: string
  subtitle: string
  detail: string
  /**
   * Negative when points were spent, which turns the movement into a `CARGO`.
   */
  points: number
  at: number
}

declare module '../server/users' {
  interface User {
    /** Newest first. */
    purchases: Purchase[]
    /**
     * Points earned by a purchase don't belong here: `movementsOf` adds them from `purchases`, so
     * they would be counted twice.
     */
    pointsMovements: PointsMovement[]
  }
}

export const purchases: Feature = {
  user: {
    'POST people telefono/personas/transaccionesconsulta': getHistory,
    'POST people telefono/personas/transaccionesconsultadetalle': getPurchase,
  },
  channels: {'telefono/personas/ambrelinput': {telefono_transacciones_get: getCharges}},
  // Both lists start empty, so that the handlers can go through them without a check.
  newUser: () => ({purchases: [], pointsMovements: []}),
  seed({people: {ana, bruno}, clock}) {
    ana.purchases = purchasesOfAna(clock.now())
    ana.pointsMovements = otherMovements(clock.now())
    // Ratings are looked up by `codigoTx`, so this grade appears as `Evaluacion` on the purchase
    // with that code.
    ana.ratings.set('ana-combustible-2', {grade: 6, options: [], comment: '', at: clock.now()})
    bruno.purchases = purchasesOfBruno(clock.now())
  },
}

const ownPurchases = ({purchases}: User) => purchases.filter(({isBilled}) => !isBilled)

function getHistory({user}: UserCall) {
  const transacciones = ownPurchases(user).map(purchase => {
    // The history names these five fields differently from the single receipt. They are taken out
    // here and put back under their other names, while the rest passes through unchanged.
    const {DetalleVenta, Cupones, Puntos, PuntosOrvel, Evaluacion, ...receipt} = receiptOf(purchase, user)
    return {
      ...receipt,
      codigoEmpresa_codigoTx: `${purchase.codigoEmpresa}_${purchase.codigoTx}`,
      TipoIdentificacion: 'APP',
      Cantidad: purchase.lines.reduce((sum, {quantity}) => sum + quantity, 0),
      detalle: DetalleVenta,
      cupones: Cupones,
      puntos: Puntos,
      puntosOrvel: PuntosOrvel,
      evaluacion: {nota: Evaluacion},
    }
  })
  return accepted({transacciones, transaccionesCuentaCorriente: movementsOf(user), tarjetas: summaryCards(user)})
}

/** Lists the user's charges of electric cars in the form of the charging service. */
function getCharges({user}: UserCall) {
  // Starts from all purchases instead of `ownPurchases`, so that charges paid by the company are
  // listed too, marked `NO_COBRADO`.
  const charges = user.purchases.filter(
    ({codigoEmpresa, tipoOrigen}) => codigoEmpresa === 'AMBREL' && tipoOrigen === 'EDS',
  )
  const historialTransacciones = charges.map(charge => ({
    transaccionId: charge.codigoTx,
    transaccionEstadoPago: charge.isBilled ? 'NO_COBRADO' : 'PAGADO',
    costoTotal: receiptOf(charge, user).TotalPago,
    fechaCreacion: new Date(charge.at).toISOString(),
    direccion: charge.place,
  }))
  return result({historialTransacciones})
}

function getPurchase({user, read}: UserCall) {
  const {codigoTx} = read({codigoTx: text, codigoEmpresa: text})
  // Searches billed purchases as well, since the list of charges gives out their codes too.
  const purchase = user.purchases.find(candidate => candidate.codigoTx === codigoTx)
  // Keeps the shape of an accepted answer and replaces its status, so the app finds the 404 in the
  // body.
  if (!purchase) return {...accepted({}), statusCode: '404', userMessage: 'No encontramos esta compra.'}
  return accepted({transaccion: receiptOf(purchase, user)})
}

/**
 * An exact `amount` wins, because a rounded quantity would miss it by some pesos. Otherwise 10.53
 * units at 1290 make 13583.7, rounded to 13584.
 */
const amountOf = ({quantity, price, amount}: Purchase['lines'][number]) => amount ?? Math.round(quantity * price)
const sum = (amounts: number[]) => amounts.reduce((total, amount) => total + amount, 0)

/** Returns the bank's authorisation number of a card payment. */
export const authorisationOf = (at: number) => String(at).slice(-10, -4)

/**
 * Works out the amounts on each call. Coupons are subtracted, tip and compensation added: lines of
 * 10000 with a coupon of 1500, a tip of 500 and 200 of compensation give a `TotalPago` of 9200.
 */
function receiptOf(purchase: Purchase, user: User) {
  const {codigoTx, codigoEmpresa, tipoOrigen, lines, at, card, coupons = [], tip = 0, carbon, change} = purchase
  const {points, miles = 0} = purchase
  const total = sum(lines.map(amountOf))
  const discount = sum(coupons.map(({value}) => value))
  // Also decides about the kilograms: `kgHuellaCarbonoGenerada` is sent for unpaid carbon too,
  // whereas `kgHuellaCarbono` stays 0 unless the user paid.
  const compensation = carbon?.paid ?? 0
  // Takes six digits from the time, which change every ten seconds: 1700000123456 gives `000012`.
  // `OrderForpag` is the same as a number, so it loses leading zeros and becomes 12.
  const authorisation = authorisationOf(at)
  // `Vuelto` is filled just for a refund that is collected with a code. An automatic refund leaves
  // it at 0, but its details are still in `DataVuelto`.
  return {
    codigoTx,
    codigoEmpresa,
    tipoOrigen,
    FechaTrx: new Date(at).toISOString(),
    LugarTrx: purchase.place,
    MontoTotal: total,
    DescuentoTotal: discount,
    TotalPago: total - discount + tip + compensation,
    Propina: tip,
    Vuelto: change?.kind === 1 ? change.back : 0,
    DataVuelto: change && {
      Tipo: change.kind,
      PagoInicial: change.paid,
      MontoAjuste: change.back,
      Titulo: change.title,
      Texto: change.text,
      VueltoId: change.id,
      VueltoCodigo: change.code,
    },
    HuellaCarbono: compensation,
    kgHuellaCarbonoGenerada: carbon?.kg ?? 0,
    kgHuellaCarbono: compensation && carbon ? carbon.kg : 0,
    TbkTipoTarjeta: 'VN',
    TbkDescripcionTipoTarjeta: card.name,
    TbkDigitosTarjeta: card.digits,
    TbkCodAutorizacion: authorisation,
    TbkIdAutorizacion: `OP-${authorisation}`,
    OrderForpag: Number(authorisation),
    DetalleVenta: lines.map(line => ({
      CodigoProd: line.code,
      DescriProd: line.name,
      CodigoGruProd: line.group,
      DescriGruProd: line.group,
      Unidad: line.unit,
      Cantidad: line.quantity,
      Precio: line.price,
      Monto: amountOf(line),
    })),
    Cupones: coupons.map(({id, name, value}) => ({cuponId: id, GlosaCupones: name, ValorCupon: value})),
    Puntos: miles ? [earnedLine(miles, 1, 'Millas')] : [],
    PuntosOrvel: points ? [earnedLine(points, 5, 'Puntos Brio')] : [],
    Evaluacion: user.ratings.get(codigoTx)?.grade ?? 0,
  }
}

/**
 * Both loyalty programmes share this form. `receiptOf` leaves the line out when there is nothing
 * to show for a programme.
 */
const earnedLine = (ValorPuntos: number, programme: number, name: string) => ({
  CodigoTipoFidelidad: programme,
  CodigoFidelidad: programme,
  DescripcionTipoFidelidad: name,
  ValorFidelidad: '',
  GlosaPuntos: name,
  ValorPuntos,
  UniPuntos: 'Pts',
})

/** Lists the movements of the user's points, newest first. Balances are counted back from the present one. */
function movementsOf(user: User) {
  // Makes a movement of each purchase that earned points, billed ones included, to merge them with
  // the stored movements.
  const earned = user.purchases
    .filter(({points}) => points > 0)
    .map(({codigoTx, codigoEmpresa, place, points, at}) => ({
      id: codigoTx,
      icon: codigoEmpresa,
      title: 'Acumulación por compra',
      subtitle: place,
      detail: 'Estos puntos ya están en tu cuenta Brio Orvel.',
      points,
      at,
    }))
  // Goes from the present balance into the past, which works just because the list is sorted
  // newest first before `map` runs. With 500 points and the movements +120 and −50, the first goes
  // from 380 to 500 and the one before it from 430 to 380.
  let balance = user.points
  return [...earned, ...user.pointsMovements]
    .toSorted((one, other) => other.at - one.at)
    .map(({id, icon, title, subtitle, detail, points, at}) => {
      // Must be read before the subtraction: it is the balance after this movement, and what
      // remains in `balance` is the one before it.
      const after = balance
      balance -= points
      return {
        codigoEmpresa_codigoTx: `${icon}_${id}`,
        codigoEmpresa: icon,
        tipoAutorizacion: 'APP',
        tipoMovimiento: points < 0 ? 'CARGO' : 'ABONO',
        descripcionMovimiento: title,
        tipoOrigen: 'APP',
        tituloMovimiento: title,
        subtituloMovimiento: subtitle,
        iconoMovimiento: icon,
        tituloDetalle: points < 0 ? 'Usaste tus puntos' : '¡Sumaste puntos!',
        subtituloDetalle: detail,
        codigoOrigen: id,
        montoTotal: points,
        saldoInicial: balance,
        saldoFinal: after,
        fechaTxDatetime: new Date(at).toISOString(),
        fechaTxUtc: at,
        datosVenta: {detallesVenta: []},
      }
    })
}

/** Tells the app which totals of a month to show. */
const summaryCards = ({points}: User) => [
  summaryCard('GENERAL', 'General', 'Transacciones', 'Contar'),
  summaryCard('ORVELCOMBUSTIBLE', 'Combustible', 'Cargado', 'Cantidad'),
  summaryCard('TINDRA', 'Tindra', 'Transacciones', 'Contar'),
  {...summaryCard('PUNTOSORVEL', 'Puntos Brio', '', ''), nombreSumatoria1: 'Puntos', valorSumatoria1: points},
]

/**
 * The `variable` fields tell the app what to add up, such as `TotalPago` or `Cantidad` of the
 * history's entries. `valorSumatoria1` is therefore 0, except on the points card, which replaces
 * it with the user's points.
 */
const summaryCard = (rubro: string, nombre: string, second: string, secondKey: string) => ({
  rubro,
  nombre,
  nombreSumatoria1: 'Gastado',
  variableSumatoria1: 'TotalPago',
  valorSumatoria1: 0,
  nombreSumatoria2: second,
  variableSumatoria2: secondKey,
  unidadSumatoria2: '',
})

/** Sums up the purchases of the present month for the home page. */
export function monthlySummaries(user: User, now: number) {
  // Both sides of the comparison come from `dateTime`, so that the month begins at the same moment
  // for `now` and for the purchases.
  const month = dateTime(now).slice(0, 7)
  const bought = ownPurchases(user).filter(({at}) => dateTime(at).startsWith(month))
  // Adds up what was really paid, with coupons, tips and compensation included, and lets `count`
  // decide what the second figure means.
  const spent = (rubro: string, nombre: string, nombre2: string, count: (purchases: Purchase[]) => number) => {
    const own = bought.filter(({codigoEmpresa}) => codigoEmpresa === rubro)
    const cant1 = sum(own.map(purchase => receiptOf(purchase, user).TotalPago))
    return {rubro, nombre, nombre1: 'Gastado', cant1, nombre2, cant2: count(own)}
  }
  // Rounds to one decimal after adding up, so that rounding errors don't pile up: 30.26 + 12.5 =
  // 42.76 becomes 42.8.
  const litres = (fuel: Purchase[]) => Math.round(10 * sum(fuel.flatMap(sale => sale.lines.map(l => l.quantity)))) / 10
  // Looks at purchases of all time. Somebody who bought nothing this month still gets the
  // summaries, with zeros for spending; somebody who never bought anything gets an empty list.
  if (!user.purchases.length) return []
  return [
    spent('ORVELCOMBUSTIBLE', 'Combustible', 'Cargado', litres),
    spent('TINDRA', 'Tindra', 'Cantidad', own => own.length),
    spent('AMBREL', 'Ambrel', 'Cantidad', own => own.length),
    {rubro: 'PUNTOSORVEL', nombre: 'Puntos Brio', nombre1: 'Puntos', cant1: user.points, nombre2: '', cant2: 0},
  ]
}
