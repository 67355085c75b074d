import {listOrEmpty, record, text, whole, type Read} from '../../src/values/records'
import {result} from '../server/answers'
import {day} from '../server/dates'
import type {Feature, UserCall} from '../server/feature'
import {link, picture} from '../server/links'

const consent = record({version: whole, tipo: text})

interface Car {
  plate: string
  alias: string
  /** In which mall it stands, and since when. */
  parked?: {mall: string; since: number}
}

interface Payment {
  mall: string
  plate: string
  amount: number
  at: number
}

declare module '../server/users' {
  interface User {
    /** Nothing before they have accepted the terms. */
    parking:
      | {
          cars: Car[]
          paymentFormId: string
          payments: Payment[]
          /** Stays that could not be charged. */
          debts: Omit<Payment, 'plate'>[]
          /** Partners whose terms they have accepted since. */
          partners: string[]
          /** Privacy policies that they have agreed to. */
          consents: Read<typeof consent>[]
        }
      | undefined
  }
}

const malls = ['Mall Plaza', 'Mall del Centro', 'Mall Marina', 'Mall Curicó']
const pesosPerMinute = 30
const minute = 60 * 1000

const consentDocument = (tipo: string, mall: string) => ({
  version: 1,
  link: link(`/resources/terminos/estacionamiento.html`),
  tipo,
  descripcion: mall,
})

export default {
  channels: {
    'telefono/personas/pagoserviciosinput': {
      parking_usuario_get: tellUser,
      parking_usuario_estadia: call => result({patentes: carsOf(call).filter(({actividad}) => actividad)}),
      parking_deuda_get: tellDebts,
      parking_usuario_patch: takeConsents,
    },
  },
  newUser: () => ({parking: undefined}),
  seed({people: {ana, bruno, carla}, clock}) {
    const now = clock.now()
    const usual = {payments: [], debts: [], partners: [], consents: []}
    ana.parking = {
      ...usual,
      paymentFormId: 'tarjeta-ana-1',
      cars: [
        {plate: 'KLBC42', alias: 'Mi auto', parked: {mall: 'Mall Plaza', since: now - 95 * minute}},
        {plate: 'RSTV18', alias: 'La camioneta'},
      ],
      payments: [
        {mall: 'Mall Plaza', plate: 'KLBC42', amount: 2700, at: now - day},
        {mall: 'Mall Marina', plate: 'RSTV18', amount: 1850, at: now - 40 * day},
      ],
    }
    bruno.parking = {
      ...usual,
      paymentFormId: 'tarjeta-bruno-1',
      cars: [{plate: 'GHJK77', alias: 'El rojo'}],
      debts: [{mall: 'Mall del Centro', amount: 3200, at: now - 2 * day}],
    }
    carla.parking = {
      ...usual,
      paymentFormId: '',
      cars: [{plate: 'PQRS05', alias: 'Mi auto'}],
      debts: [
        {mall: 'Mall Plaza', amount: 1500, at: now - 3 * day},
        {mall: 'Mall Marina', amount: 2400, at: now - 5 * day},
      ],
    }
  },
} satisfies Feature

/** Date and time in one text, as this channel writes them. */
const moment = (at: number) => new Date(at).toISOString()

function tellUser({user: {parking}, ...call}: UserCall) {
  if (!parking) {
    return result({
      codigo_respuesta: 3,
      TyC: malls.map(mall => consentDocument('TyC', mall)),
      PoliticaPrivacidad: malls.map(mall => consentDocument('PoliticaPrivacidad', mall)),
    })
  }
  const newest = malls.at(-1)!
  return result({
    codigo_respuesta: 1,
    tipoFormaPago: parking.paymentFormId && 'ONECLICK',
    idFormaPago: parking.paymentFormId,
    estacionamientoActivo: parking.cars.filter(({parked}) => parked).length,
    patentes: carsOf({user: {parking}, now: call.now}),
    transacciones: parking.payments.map(toTransaction),
    TyC: [],
    PoliticaPrivacidad: [],
    banners: parking.partners.includes(newest)
      ? []
      : [
          {
            id: 'alianza-1',
            mall: newest,
            imagen: picture('shopping-bag'),
            TyC: consentDocument('TyC', newest),
            PoliticaPrivacidad: consentDocument('PoliticaPrivacidad', newest),
          },
        ],
  })
}

function carsOf({user: {parking}, now}: {user: Pick<UserCall['user'], 'parking'>; now: () => number}) {
  return (parking?.cars ?? []).map(({plate, alias, parked}) => {
    if (!parked) return {patente: plate, aliasPatente: alias, malls: []}
    const minutes = Math.floor((now() - parked.since) / minute)
    const actividad = {
      tiempo: `${Math.floor(minutes / 60)}:${String(minutes % 60).padStart(2, '0')}`,
      montoActual: minutes * pesosPerMinute,
      nombre_mall: parked.mall,
      descuentos: [],
      tipo: 'estadia',
      imagen: picture('square-parking'),
    }
    return {patente: plate, aliasPatente: alias, actividad, malls: []}
  })
}

const toTransaction = ({mall, plate, amount, at}: Payment) => ({
  descuentos: [],
  fechaEntrada: moment(at - (amount / pesosPerMinute) * minute),
  fechaSalida: moment(at),
  fechaTrx: moment(at),
  tiempo_estacionado: `${Math.floor(amount / pesosPerMinute)} min`,
  patente: plate,
  parking: mall,
  nombre_mall: mall,
  codigo_mall: mall.toLowerCase().replaceAll(' ', '_'),
  subtotal: amount,
  amount,
  idFormaPago: '',
  tipo_forma_pago: 'ONECLICK',
  tipo_tarjeta: 'Visa',
  ultimos4Digitos: '6623',
})

function tellDebts({user}: UserCall) {
  const debts = user.parking?.debts ?? []
  if (!debts.length) return result({codigo_respuesta: 1})
  return result({
    codigo_respuesta: 2,
    deudas: debts.map(({mall, amount, at}) => ({
      fecha: moment(at),
      fechaSalida: moment(at),
      nombreMall: mall,
      monto: amount,
      tipo: 'estadia',
    })),
    monto_total: debts.reduce((sum, {amount}) => sum + amount, 0),
  })
}

/** Whoever sends this has accepted the newest partner's terms; its privacy policy is left to them. */
function takeConsents({user: {parking}, read}: UserCall) {
  const {PoliticaPrivacidad} = read({PoliticaPrivacidad: listOrEmpty(consent)})
  parking?.partners.push(malls.at(-1)!)
  parking?.consents.push(...PoliticaPrivacidad)
  return result({codigo_respuesta: 1})
}
