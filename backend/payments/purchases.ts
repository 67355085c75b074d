import {text} from '../../src/values/records'
import {accepted} from '../server/answers'
import {day} from '../server/dates'
import type {Feature, UserCall} from '../server/feature'
import type {User} from '../server/users'

/** What somebody has bought, as their history and their receipts tell it. */
export interface Purchase {
  codigoTx: string
  codigoEmpresa: string
  tipoOrigen: string
  place: string
  at: number
  lines: {code: string; name: string; group: string; unit: string; quantity: number; price: number}[]
  card: {name: string; digits: string}
  points: number
}

declare module '../server/users' {
  interface User {
    /** Newest first. */
    purchases: Purchase[]
  }
}

export const purchases: Feature = {
  user: {
    'POST people telefono/personas/transaccionesconsulta': tellHistory,
    'POST people telefono/personas/transaccionesconsultadetalle': tellPurchase,
  },
  newUser: () => ({purchases: []}),
  seed: ({people, clock}) => void (people.ana.purchases = purchasesOfAna(clock.now())),
}

function tellHistory({user}: UserCall) {
  const transacciones = user.purchases.map(purchase => {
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
  return accepted({transacciones, transaccionesCuentaCorriente: [], tarjetas: []})
}

function tellPurchase({user, read}: UserCall) {
  const {codigoTx} = read({codigoTx: text, codigoEmpresa: text})
  const purchase = user.purchases.find(candidate => candidate.codigoTx === codigoTx)
  if (!purchase) return {...accepted({}), statusCode: '404', userMessage: 'No encontramos esta compra.'}
  return accepted({transaccion: receiptOf(purchase, user)})
}

/** With the grade that the user has given. */
function receiptOf({lines, place, at, card, points, ...purchase}: Purchase, user: User) {
  const total = lines.reduce((sum, {quantity, price}) => sum + Math.round(quantity * price), 0)
  const authorisation = String(at).slice(-10, -4)
  return {
    ...purchase,
    FechaTrx: new Date(at).toISOString(),
    LugarTrx: place,
    MontoTotal: total,
    DescuentoTotal: 0,
    TotalPago: total,
    Propina: 0,
    Vuelto: 0,
    HuellaCarbono: 0,
    kgHuellaCarbonoGenerada: 0,
    kgHuellaCarbono: 0,
    TbkTipoTarjeta: 'VN',
    TbkDescripcionTipoTarjeta: card.name,
    TbkDigitosTarjeta: card.digits,
    TbkCodAutorizacion: authorisation,
    TbkIdAutorizacion: `OP-${authorisation}`,
    OrderForpag: Number(authorisation),
    DetalleVenta: lines.map(({code, name, group, unit, quantity, price}) => ({
      CodigoProd: code,
      DescriProd: name,
      CodigoGruProd: group,
      DescriGruProd: group,
      Unidad: unit,
      Cantidad: quantity,
      Precio: price,
      Monto: Math.round(quantity * price),
    })),
    Cupones: [],
    Puntos: [],
    PuntosOrvel: points ? [pointsLine(points)] : [],
    Evaluacion: user.ratings[purchase.codigoTx]?.grade ?? 0,
  }
}

const pointsLine = (points: number) => ({
  CodigoTipoFidelidad: 5,
  CodigoFidelidad: 5,
  DescripcionTipoFidelidad: 'Puntos Brio',
  ValorFidelidad: '',
  GlosaPuntos: 'Puntos Brio',
  ValorPuntos: points,
  UniPuntos: 'Pts',
})

function purchasesOfAna(now: number): Purchase[] {
  const card = {name: 'Crédito', digits: '6623'}
  return [
    {
      codigoTx: 'ana-tindra-1',
      codigoEmpresa: 'TINDRA',
      tipoOrigen: 'TINDRA',
      place: 'Tindra Providencia',
      at: now - 2 * day,
      lines: [
        {code: '2001', name: 'Latte grande', group: 'CAFE', unit: 'UN', quantity: 1, price: 2990},
        {code: '2014', name: 'Medialuna', group: 'PANADERIA', unit: 'UN', quantity: 2, price: 1190},
      ],
      card,
      points: 53,
    },
    {
      codigoTx: 'ana-combustible-1',
      codigoEmpresa: 'ORVELCOMBUSTIBLE',
      tipoOrigen: 'COMBUSTIBLE_ASISTIDO',
      place: 'Orvel Av. Providencia 1234',
      at: now - 5 * day,
      lines: [{code: '95', name: 'Gasolina 95', group: 'COMBUSTIBLE', unit: 'L', quantity: 20.4, price: 1298}],
      card,
      points: 264,
    },
  ]
}
